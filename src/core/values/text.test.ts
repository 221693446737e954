/*
 * Checks how texts are normalized for storage, judged for their direction, folded for search,
 * sized for a table and read as licence plates. Most tests are tables whose `because` gives the
 * rule behind a case and appears in the test's name. Storage and search differ on purpose: the
 * stored form keeps the half-space and most signs, while the folded form drops them and serves
 * only for comparison.
 */
import { expect, it } from 'vitest'
import {
  foldForSearch,
  normalizePersian,
  plateText,
  runsLeftToRight,
  textSizeClass,
  toArabicLetters,
} from './text'

it.each([
  { typed: '۱۲۳ ٤٥٦', stored: '123 456', because: 'keyboards write Persian and Arabic digits' },
  { typed: 'كشاورزي موسى', stored: 'کشاورزی موسی', because: 'kaf and yeh have Arabic look-alikes' },
  { typed: 'سِد مِهر', stored: 'سد مِهر', because: 'only six letters lose their kasra' },
  {
    typed: '\u200fصالح\u200cآباد\u200e \u202a12\u202c \u206613\u2069',
    stored: 'صالح\u200cآباد 12 13',
    because: 'copied texts bring signs that nobody sees',
  },
  { typed: 12, stored: 12, because: 'what is no text passes unchanged' },
])('stores "$typed" as "$stored": $because', ({ typed, stored }) => {
  expect(normalizePersian(typed)).toBe(stored)
})

// A single letter of the Arabic script makes it a text, but Persian digits don't. "---" is no code
// because it holds neither a Latin letter nor a digit.
it.each([
  { text: '98-RH-12345', isCode: true },
  { text: '۴۵-C31/۲۲۰۷', isCode: true },
  { text: '12.ali@mail.ir', isCode: true },
  { text: '-3.5', isCode: true },
  { text: '1404/02/03 - 12:30', isCode: true },
  { text: '98-ب-12345', isCode: false },
  { text: '12 متر', isCode: false },
  { text: '', isCode: false },
  { text: '---', isCode: false },
])('runs "$text" from left to right: $isCode', ({ text, isCode }) => {
  expect(runsLeftToRight(text)).toBe(isCode)
})

it('finds a word whichever keyboard wrote it', () => {
  // Kaf as Arabic keyboards write it, and yeh without its dots.
  expect(['كشاورزي', 'کشاورزی'].map(toArabicLetters)).toEqual(['كشاورزى', 'كشاورزى'])
  expect(toArabicLetters(null)).toBe('')
})

// Blanks and half-spaces vanish except between two digits: "چاه ۱۲ كوشك" loses both of its blanks,
// while "12 345" keeps its own and so differs from "12345".
it.each([
  { text: 'صالح\u200cآباد', typed: 'صالح آباد', isSame: true, because: 'a half-space reads like a space' },
  { text: 'صالح\u200cآباد', typed: 'صالحآباد', isSame: true, because: 'few people find the half-space' },
  { text: 'چاه ۱۲ كوشك', typed: 'چاه12 کوشک', isSame: true, because: 'a number may lean on its word' },
  { text: 'حسن آباد', typed: 'حسن اباد', isSame: true, because: 'the sign above a letter is left out' },
  { text: 'محمّد', typed: 'محمد', isSame: true, because: 'nobody types what doubles a letter' },
  { text: 'فاطمة', typed: 'فاطمه', isSame: true, because: 'names come from Arabic' },
  { text: 'رئیس خانۀ مؤمن', typed: 'رییس خانه مومن', isSame: true, because: 'the hamza has many seats' },
  { text: '36.29', typed: '۳۶٫۲۹', isSame: true, because: 'a Persian keyboard has a point of its own' },
  { text: 'KH-7', typed: 'kh-7', isSame: true, because: 'capitals mean nothing' },
  {
    text: 'چاه 12',
    typed: '\u202bچاه 12\u202c',
    isSame: true,
    because: 'nobody sees what was copied with it',
  },
  { text: '12 345', typed: '12345', isSame: false, because: 'two numbers are not one' },
])('finds "$text" by "$typed": $isSame, since $because', ({ text, typed, isSame }) => {
  // Both sides must be folded, since the folded form uses Arabic kaf and dotless yeh and wouldn't
  // match a text as it is stored.
  expect(foldForSearch(text) === foldForSearch(typed)).toBe(isSame)
})

// The number 0 counts as empty here, just like ''. The limit of 32 itself is still short.
it('calls a value large from 33 characters on', () => {
  expect(['', 0, 12, 'a'.repeat(32), 'a'.repeat(33)].map(value => textSizeClass(value))).toEqual([
    '',
    '',
    'short',
    'short',
    'large',
  ])
})

// The parts are stored from the region on and read in the opposite order. Missing parts become
// empty texts, so with the region alone the blanks between them remain. A text that isn't JSON
// counts as no plate.
it.each([
  { stored: '["36","12","ب","345"]', text: '345 ب 12 - ایران 36' },
  { stored: '["36"]', text: '   - ایران 36' },
  { stored: '', text: '---' },
  { stored: null, text: '---' },
  { stored: '12ب345', text: '---' },
])('reads the plate $stored as "$text"', ({ stored, text }) => {
  expect(plateText(stored)).toBe(text)
})
