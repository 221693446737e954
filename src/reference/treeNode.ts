/** A node of a tree that pickers show. Only nodes without children can be chosen. */
export interface TreeNode {
  readonly id: string
  readonly label: string
  readonly children?: readonly TreeNode[]
}

/** The nodes that can be chosen, in the order of the tree. */
export function leavesOf<Node extends TreeNode>(nodes: readonly Node[]): LeafOf<Node>[] {
  return nodes.flatMap(node =>
    node.children ? leavesOf(node.children as readonly Node[]) : (node as LeafOf<Node>),
  )
}

/** Of a tree whose branches and leaves have types of their own, that of the leaves. */
type LeafOf<Node> = Exclude<Node, { children: readonly unknown[] }>
