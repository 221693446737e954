/*
 * Keeps what became of each late branch by its id: loading, failed or loaded. `loadBranch` writes
 * that state, and `childrenOf` reads it.
 */
import { shallowReactive } from 'vue'
import type { TreeItem } from './treePlaces'

export type BranchLoader = (branch: TreeItem) => Promise<readonly TreeItem[]>

interface BranchState {
  isLoading?: boolean
  /** Why the items didn't come. */
  failure?: string
  items?: readonly TreeItem[]
}

/** The branches of a tree whose items come only when they are opened. */
export function useBranches(load?: BranchLoader) {
  // Only the map is reactive, not the states in it, so a state must be replaced by `set` and not
  // changed in place.
  const states = shallowReactive(new Map<string, BranchState>())
  const stateOf = ({ id }: TreeItem) => states.get(id)

  const childrenOf = (item: TreeItem) => (item.isUnloaded ? (stateOf(item)?.items ?? []) : item.children)

  async function loadBranch(branch: TreeItem) {
    const { isLoading, items } = stateOf(branch) ?? {}
    // A failure doesn't stop a further call, so whoever calls decides about trying again.
    if (!load || !branch.isUnloaded || isLoading || items) return
    states.set(branch.id, { isLoading: true })
    try {
      states.set(branch.id, { items: await load(branch) })
    } catch (error) {
      states.set(branch.id, { failure: error instanceof Error ? error.message : String(error) })
    }
  }

  return { stateOf, childrenOf, loadBranch }
}

export type Branches = ReturnType<typeof useBranches>
