/*
 * Checks in which tab `reportTabs` files a report, with one kind for each of its four ways of
 * filing. A case lists its reports under the tab they belong to; the test pours them into one flat
 * list and expects the same groups back. Importing '@/reportKinds' is needed for its effect:
 * without a known kind, `reportTabs` finds no subject and leaves the tabs empty.
 */
import { expect, it } from 'vitest'
import '@/reportKinds'
import type { ReportRecord } from './reportRecord'
import { reportTabs } from './reportTabs'

/**
 * The id matters to the census case: at level 5 a record with user_id 7 lands in the first tab,
 * one with user_id 1 among the returned.
 */
const user = { id: 7, access: ['Amar_Well_S'], rule_verified_at: '2024-05-01' }
const base = { source: { special: '1' } }

it.each<{ code: string; rows: Record<string, ReportRecord[]> }>([
  {
    code: 'SHM',
    rows: {
      'درحال بررسی': [0, 2, 3, 4, 7, 8, 11, 12, 16, null].map(lvl => ({ lvl })),
      'تایید نهایی': [{ lvl: 15 }],
      'برگشت شده': [{ lvl: 6 }, { lvl: 10 }, { lvl: 14 }],
      'حذف شده': [{ lvl: 1 }, { lvl: 5 }, { lvl: 9 }, { lvl: 13 }],
    },
  },
  {
    code: 'AWM',
    rows: {
      'کارتابل من': [
        { lvl: 10, user_id: 1 },
        { lvl: 5, user_id: 7 },
      ],
      سایر: [{ lvl: 20, user_id: 7 }, { lvl: 20 }],
      'برگشت شده': [{ lvl: 5, user_id: 1 }],
      'حذف شده': [{ lvl: 2, user_id: 1 }],
    },
  },
  {
    code: 'SCH',
    rows: {
      'ایستگاه مبنا': [{ ...base, m_fs: 1 }],
      'ایستگاه سیلابی': [{ e_fs: 'سیلابی' }, { source: { special: '0' }, m_fs: '1' }],
      'ایستگاه غیرسیلابی': [{ m_fs: 0 }, {}],
    },
  },
  {
    code: 'SCR',
    rows: {
      'ایستگاه مبنا': [{ ...base, m_rs: -1001 }],
      'دارای بارندگی': [{ m_rs: -1000, e_rs: -1001 }],
      'فاقد بارندگی': [{ m_rs: 'بدون بارندگی' }, {}],
    },
  },
])('files $code', ({ code, rows }) => {
  // Flattening keeps the order of the cases, so the order within a tab is checked too.
  const tabs = reportTabs(code, Object.values(rows).flat(), user)
  expect(tabs).toEqual(Object.entries(rows).map(([title, rows]) => ({ title, rows })))
})
