/** A node of a tree that pickers show. Only nodes without children can be chosen. */
export interface TreeNode {
  readonly id: string
  readonly label: string
  readonly children?: readonly TreeNode[]
}

/** The nodes that can be chosen, in the order of the tree. */
export function leavesOf(nodes: readonly TreeNode[]): TreeNode[] {
  return nodes.flatMap(node => (node.children ? leavesOf(node.children) : node))
}
