/*
 * Checks which rows a source gets and how they read, for a station with many values and for a well
 * with hardly any.
 */
import { expect, it } from 'vitest'
import type { SourceRecord } from '@/reference/sourceRecord'
import { sourceDetails } from './sourceDetails'

/**
 * Keyed by label, so the order of the rows is not compared.
 */
const rows = (source: SourceRecord) =>
  Object.fromEntries(sourceDetails(source).map(({ label, text }) => [label, text]))

it('shows what is known of a station', () => {
  const station = {
    id: 5,
    type: 21,
    name: 'پل سفید',
    company: 120,
    study: 4201,
    special: 1,
    status: 1,
    alt: 0,
  }

  // A height of 0 counts as known, while the absent code, river and position give no row.
  expect(rows(station)).toEqual({
    وضعیت: 'فعال',
    شناسه: '5',
    استان: 'اصفهان',
    شرکت: 'شرکت آب منطقه‌ای اصفهان',
    'حوضه آبریز اصلی': 'فلات مرکزی',
    'حوضه درجه دو': 'گاوخوني',
    'محدوده مطالعاتی': 'گاوخوني 1',
    'کد محدوده': '4201',
    'ایستگاه مبنا': 'بلی',
    'ارتفاع از سطح دریا': '0',
  })
})

it('leaves the place of a bare well empty, and its flag without an answer', () => {
  // The flag is set, so its row appears, but type 42 is no station and the text stays empty.
  expect(rows({ id: 6, type: 42, special: true })).toEqual({
    شناسه: '6',
    استان: '',
    'حوضه آبریز اصلی': '',
    'حوضه درجه دو': '',
    'محدوده مطالعاتی': '',
    'ایستگاه مبنا': '',
  })
})
