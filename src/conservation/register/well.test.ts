/*
 * Checks how a catalogue row becomes a well of the register and how such wells are then searched.
 * The tests share one sample row and spread their own overrides over it, so it stays unchanged and
 * their order does not matter.
 */
import { expect, it } from 'vitest'
import { registerText, wellOf } from './well'
import { findableWells } from './wellSearch'

/**
 * Apart from `state`, it brings no field of the register under the register's own name, so
 * `class`, `utm_x` and the rest have to come from the fallbacks.
 */
const row = {
  id: 1201,
  type: 42,
  name: 'چاه ده‌نو',
  code: '48213',
  study: '4716',
  company: '110',
  state: 51,
  village: 'ده‌نو',
  lat: 36.2972,
  lng: 59.6067,
  alt: 985,
}

it('fills what the catalogue says otherwise than the register', () => {
  expect(wellOf(row)).toEqual({
    id: 1201,
    type: 42,
    name: 'چاه ده‌نو',
    class: '48213',
    study_code: '4716',
    village_name: 'ده‌نو',
    state: 'خراسان رضوی',
    latitude: '36.2972',
    longitude: '59.6067',
    altitude: '985',
    utm_x: '734075',
    utm_y: '4020066',
    zone: '40',
  })
})

it.each([
  { field: 'class', given: { class: '12/345' }, text: '12/345', because: 'the register knows better' },
  { field: 'class', given: { class: '' }, text: '48213', because: 'an empty field is a missing one' },
  { field: 'state', given: { state: 'تهران' }, text: 'خراسان رضوی', because: 'it is a telephone code' },
  { field: 'owner', given: {}, text: '', because: 'nobody knows it' },
  { field: 'utm_x', given: { lat: null }, text: '', because: 'the place is unknown' },
] as const)('reads $field as "$text", because $because', ({ field, given, text }) => {
  expect(registerText({ ...row, ...given }, field)).toBe(text)
})

it('finds wells whichever keyboard wrote their names and numbers', () => {
  const wells = [
    { ...row, city: 'نيشابور', class: '۱۲۳' },
    { ...row, city: 'نیشابور', class: '' },
    { ...row, city: 'مشهد' },
  ]
  const search = { filterField: 'city', filterValue: 'نیشابور', searchField: 'class' } as const
  // The first city is typed with another form of the letter ye and still matches. The second well
  // has an empty `class`, so its `code` steps in. The third drops out by its city.
  expect(findableWells(wells, search).map(({ shown, folded }) => [shown, folded])).toEqual([
    ['۱۲۳', '123'],
    ['48213', '48213'],
  ])
})
