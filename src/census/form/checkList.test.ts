/*
 * Tests how `checkList` sorts a record into parts and when it tells of them. One base record lacks
 * nothing, and each case of the table lays one change over it and expects exactly one part back.
 * Results are shortened to id, verdict and row texts, so classes and colspans are not tested here.
 */
import { expect, it } from 'vitest'
import type { SectionForm } from '@/census/questions/sections'
import { checkList, isWrong, type CheckedPart } from './checkList'

/**
 * Its one error stands for an empty required field. Without `listAll` only that row is expected,
 * not the owner's name.
 */
const owner: SectionForm = {
  ID: 'abcde',
  FormData: { owner: 'علی', depth: '' },
  fields: { owner: { label: 'نام مالک' }, depth: { label: 'عمق چاه (متر)' } },
  v$: { $errors: [{ $property: 'depth', $validator: 'required' }] },
  isTabValid: false,
  isBegun: true,
}
/**
 * Nothing here is wrong: 8 m and about 11 m (0.0001 degrees of latitude) both stay within the 50 m
 * limit. Change a value and the table below no longer tests one thing at a time.
 */
const ready = {
  verdict: null,
  permission: 'اجازه دسترسی به مکان دستگاه صادر نشده است',
  device: { latitude: 36.3, longitude: 59.6, accuracy: 8 },
  source: { lat: '36.300100', lng: '59.600000' },
  forms: { Info: { ...owner, v$: { $errors: [] } } },
  files: [],
  hasPhoto: true,
  isFlowPhotoOutdated: false,
}
/**
 * Keeps the `FormData` of `owner`, which answers neither of these fields, so rows come only from
 * errors or the outdated photo.
 */
const outlet: SectionForm = {
  ...owner,
  fields: { ph: { label: 'pH' }, flow_photo: { label: 'عکس آبدهی' } },
  v$: { $errors: [] },
}
/**
 * An error outranks a warning, as in the last case, where the part has both.
 */
const inShort = (part: CheckedPart) => [
  part.header.id,
  isWrong(part) ? 'error' : part.header.warning ? 'warning' : 'done',
  ...part.rows.map(cells => cells.map(({ value }) => value).join(': ')),
]

// With null the part about the photo is not built at all, while false makes it an error.
it('asks for no photo of the board while the source has no code for it', () => {
  expect(checkList({ ...ready, hasPhoto: null }, false)).toEqual([])
})

it('has nothing to tell of a record that lacks nothing, unless somebody wants to read it', () => {
  expect(checkList(ready, false)).toEqual([])
  expect(checkList(ready, true).map(inShort)).toEqual([
    ['Loc', 'done', 'دقت مکانی (متر): 8', 'فاصله از مکان منبع (متر): 11'],
    ['Info', 'done', 'نام مالک: علی'],
    ['Camera', 'done', 'عکس گرفته شده است'],
  ])
})

it.each([
  { change: { verdict: 'permission' }, told: ['DateTime', 'error', ready.permission] },
  { change: { verdict: 'time' }, told: ['DateTime', 'error', 'زمان دستگاه با زمان واقعی مغایرت دارد'] },
  {
    change: { device: { ...ready.device, accuracy: 0 } },
    told: ['Loc', 'error', 'دقت مکانی (متر): مشخص نیست', 'فاصله از مکان منبع (متر): 11'],
  },
  {
    change: { device: { ...ready.device, accuracy: 51 } },
    told: ['Loc', 'warning', 'دقت مکانی (متر): 51', 'فاصله از مکان منبع (متر): 11'],
  },
  {
    change: { source: { lat: '', lng: '' } },
    told: ['Loc', 'error', 'دقت مکانی (متر): 8', 'فاصله از مکان منبع (متر): مشخص نیست'],
  },
  { change: { forms: { Info: owner } }, told: ['Info', 'error', 'عمق چاه (متر): ورودی ضروری است'] },
  { change: { files: ['ناخوانا'] }, told: ['اسناد و تصاویر', 'error', 'ناخوانا'] },
  { change: { hasPhoto: false }, told: ['Camera', 'error', 'عکس گرفته نشده است'] },
  {
    change: { forms: { Measurement: outlet }, isFlowPhotoOutdated: true },
    told: ['Measurement', 'warning', 'عکس آبدهی: باید دوباره گرفته شود'],
  },
  {
    change: {
      forms: { Measurement: { ...outlet, v$: { $errors: [{ $property: 'ph', $validator: 'required' }] } } },
      isFlowPhotoOutdated: true,
    },
    told: ['Measurement', 'error', 'pH: ورودی ضروری است', 'عکس آبدهی: باید دوباره گرفته شود'],
  },
] as const)('tells $told', ({ change, told }) => {
  // The change replaces whole keys: a case that gives `forms` with `Measurement` has no `Info`
  // left.
  expect(checkList({ ...ready, ...(change as Partial<typeof ready>) }, false).map(inShort)).toEqual([told])
})
