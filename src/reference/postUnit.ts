import type { TreeNode } from './treeNode'

/** By post letter: the title, and the word of a unit's name that the title makes superfluous. */
const titles: Readonly<Record<string, readonly [title: string, replaces?: string]>> = {
  G: ['مدیرعامل'],
  A: ['معاون', 'معاونت'],
  M: ['مدیر', 'مدیریت'],
  B: ['رییس'],
  F: ['دفتردار', 'دفتر'],
  E: ['کارشناس', 'گروه'],
  S: ['کارشناس شرکتی', 'گروه'],
  C: ['متصدی امور دفتری', 'دفتر'],
  D: ['راننده', 'گروه'],
}

/** What a post is called that has no title of its own: its kind and its unit. */
function titleOf(letter: string, unit: string) {
  if (letter === 'M' && /^(دفتر|هسته) /.test(unit)) return `مدیرکل ${unit}`
  const [title = '', superfluous] = titles[letter] ?? []
  const place = unit.replace(/^دفتر (?=معاونت|مدیریت)/, '') // the office of a deputy or of a director
  return `${title} ${superfluous ? place.replace(new RegExp(`^${superfluous} `), '') : place}`
}

/**
 * A unit of an organisation with its posts, then its sub-units. `posts` lists them by letter, with a title
 * where they have one of their own: "M, E_1 کارشناس آمار, E".
 */
export function unit(id: string, label: string, posts: string, units: readonly TreeNode[] = []): TreeNode {
  const leaves = posts.split(', ').filter(Boolean)
  return {
    id,
    label,
    children: [
      ...leaves.map(post => {
        const [letter = '', ...title] = post.split(' ')
        return { id: `${id}_${letter}`, label: title.join(' ') || titleOf(letter, label) }
      }),
      ...units,
    ],
  }
}
