/*
 * Checks what keeps a test from being saved and what is sent once it is. Plain objects stand in
 * for the forms, so neither a page nor Vue is needed. The cases vary one complete test.
 */
import { expect, it } from 'vitest'
import type { Part } from './sections'
import { checksOfTest, testRecord, type TestToSave } from './testRecord'

const form = (FormData: object, $invalid = false) => ({
  FormData,
  fields: {},
  v$: { $invalid },
  beforeSubmit: () => !$invalid,
})
/**
 * Can be saved as it is: the form of the recovery is invalid, but the recovery hasn't begun, so
 * that form isn't asked for.
 */
const test: TestToSave = {
  well: { well_pump_type: 'چاه پمپاژ', pizo_number: '1', barcode: '1798819071120' },
  forms: {
    well_location: form({ well_name: 'چاه شماره 3' }),
    went: form({ before_pumping_level: '12.5' }),
    back: form({ back_pumping_level: '' }, true),
    pumper: form({ full_name: 'ندارد' }),
  },
  went: { Items: [{ index: 1, time: '30' }] },
  back: { Items: [], residual_drop: '' },
  isRecoveryBegun: false,
}

// A change replaces whole entries of the test, so `forms: { pumper }` leaves that form alone on
// the page. A temporary save asks for nothing but the barcode.
it.each<{ change: Partial<TestToSave>; submit_type: 'Temporary' | 'Final'; leadsTo: string }>([
  { change: {}, submit_type: 'Final', leadsTo: '' },
  { change: { isRecoveryBegun: true }, submit_type: 'Final', leadsTo: 'MainSection back' },
  { change: { went: { Items: [] } }, submit_type: 'Final', leadsTo: 'MainSection went' },
  { change: { forms: { pumper: form({}, true) } }, submit_type: 'Final', leadsTo: 'Well_Persons pumper' },
  { change: { forms: { pumper: form({}, true) } }, submit_type: 'Temporary', leadsTo: '' },
  { change: { well: { ...test.well, barcode: '' } }, submit_type: 'Temporary', leadsTo: 'Well_Type' },
])('leads a $submit_type save to "$leadsTo"', ({ change, submit_type, leadsTo }) => {
  const opened: Part[] = []
  const checks = checksOfTest({ ...test, ...change }, submit_type, part => opened.push(part))
  // The first failing check decides, so the order of the checks matters. That of the barcode has
  // no `show`, and therefore leads to a section without a tab.
  const obstacle = checks.find(({ isFailing }) => isFailing)
  obstacle?.show?.()
  expect([obstacle?.SectionID, ...opened].filter(Boolean).join(' ')).toBe(leadsTo)
})

it('reports the readings of each phase beside its answers', () => {
  const { total_data, ...head } = testRecord(test)
  expect(head).toEqual({ ...test.well, cover_image: undefined })
  expect(JSON.parse(total_data)).toEqual({
    well_location: { well_name: 'چاه شماره 3' },
    went: { before_pumping_level: '12.5', Items: [{ index: 1, time: '30' }] },
    back: { back_pumping_level: '', residual_drop: '', Items: [] },
    pumper: { full_name: 'ندارد' },
  })
})
