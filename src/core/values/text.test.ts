import { expect, it } from 'vitest'
import { normalizePersian, plateText, textSizeClass, toArabicLetters } from './text'

it.each([
  { typed: '۱۲۳ ٤٥٦', stored: '123 456', because: 'keyboards write Persian and Arabic digits' },
  { typed: 'كشاورزي موسى', stored: 'کشاورزی موسی', because: 'kaf and yeh have Arabic look-alikes' },
  { typed: 'سِد مِهر', stored: 'سد مِهر', because: 'only six letters lose their kasra' },
  { typed: 12, stored: 12, because: 'what is no text passes unchanged' },
])('stores "$typed" as "$stored": $because', ({ typed, stored }) => {
  expect(normalizePersian(typed)).toBe(stored)
})

it('finds a word whichever keyboard wrote it', () => {
  // Kaf as Arabic keyboards write it, and yeh without its dots.
  expect(['كشاورزي', 'کشاورزی'].map(toArabicLetters)).toEqual(['كشاورزى', 'كشاورزى'])
  expect(toArabicLetters(null)).toBe('')
})

it('calls a value large from 33 characters on', () => {
  expect(['', 0, 12, 'a'.repeat(32), 'a'.repeat(33)].map(value => textSizeClass(value))).toEqual([
    '',
    '',
    'short',
    'short',
    'large',
  ])
})

it.each([
  { stored: '["36","12","ب","345"]', text: '345 ب 12 - ایران 36' },
  { stored: '["36"]', text: '   - ایران 36' },
  { stored: '', text: '---' },
  { stored: null, text: '---' },
  { stored: '12ب345', text: '---' },
])('reads the plate $stored as "$text"', ({ stored, text }) => {
  expect(plateText(stored)).toBe(text)
})
