/*
 * Checks which roots of the post tree a company offers and which rights come with a post.
 */
import { expect, it } from 'vitest'
import { accessOf, postsOf } from './posts'

it.each([
  { company: '', roots: '', because: 'no company, no posts' },
  { company: '011', roots: 'MCU', because: 'the national company has no regional posts' },
  { company: '010', roots: 'ACU', because: 'a regional company has no national posts' },
])('offers "$company" the posts under "$roots": $because', ({ company, roots }) => {
  // The roots are spread into letters, so 'MCU' also fixes their order and '' means none.
  expect(postsOf(company).map(({ id }) => id)).toEqual([...roots])
})

it('proposes rights with the posts that have some', () => {
  expect(JSON.parse(accessOf('AEIA_E'))).toContain('Surface_Rain_C')
  expect(accessOf('CM_D')).toBe('')
  expect(accessOf('')).toBe('')
})
