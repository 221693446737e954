import { foldForSearch } from '@/core/values/text'
import type { TreeNode } from '@/reference/treeNode'

export interface TreeItem extends TreeNode {
  readonly children?: readonly TreeItem[]
  /** What the chosen item says when the pointer rests on it. */
  readonly title?: string
  readonly types?: unknown
  /** A branch whose items are asked for when it is first opened. */
  readonly isUnloaded?: boolean
}

/** Where an item stands in the tree. Ids may repeat, so every place has a key of its own. */
export interface TreePlace {
  key: string
  item: TreeItem
  /** The places under a branch; a leaf has none. */
  places?: TreePlace[]
  /** The leaves under it. */
  count: number
}

const countLeaves = (places: readonly TreePlace[]) => places.reduce((sum, { count }) => sum + count, 0)

export function treePlacesOf(
  items: readonly TreeItem[],
  childrenOf = ({ children }: TreeItem) => children,
  parent = '',
): TreePlace[] {
  return items.map((item, index) => {
    const key = `${parent}${index}.`
    const children = childrenOf(item)
    const places = children && treePlacesOf(children, childrenOf, key)
    return { key, item, places, count: places ? countLeaves(places) : 1 }
  })
}

export const flattenPlaces = (places: readonly TreePlace[]): TreePlace[] =>
  places.flatMap(place => [place, ...flattenPlaces(place.places ?? [])])

/** The items under a place that can be chosen: a leaf is its own. */
export const leavesUnder = (place: TreePlace): TreeItem[] =>
  place.places ? place.places.flatMap(leavesUnder) : [place.item]

/** The places whose label holds the text, with the branches above and everything below them. */
export function findPlaces(
  places: readonly TreePlace[],
  text: string,
  search = foldForSearch(text.trim()),
): TreePlace[] {
  return places.flatMap(place => {
    if (foldForSearch(place.item.label).includes(search)) return place
    const found = findPlaces(place.places ?? [], text, search)
    return found.length ? { ...place, places: found, count: countLeaves(found) } : []
  })
}
