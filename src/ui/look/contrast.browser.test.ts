/*
 * Fails with the list of colour pairs that miss their least contrast in one theme, each at its
 * worst palette.
 */
import { expect, it } from 'vitest'
import { worstContrasts } from './contrast.testing'
import '@/ui/styles/index.css'

it.each(['light', 'dark'] as const)('keeps every colour legible in the %s theme of each palette', theme => {
  expect(worstContrasts(theme).filter(({ contrast, least }) => contrast < least)).toEqual([])
})
