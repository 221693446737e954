/*
 * Checks the record that fieldReport builds from a ready report and its mark: what the sections
 * post lies flat in one object, next to db_key and rpt_at. Tasks and samples travel as JSON text,
 * while files stay File objects.
 */
import { expect, it } from 'vitest'
import { fieldReport } from './operatorReport'
import { photo, readyReport, station } from './readyReport.testing'

const mark = { db_key: '13_AbcDefGhik', rpt_at: '2025-03-21 08:30:00' }

it('carries the tabs and all that the frame knows', () => {
  // Latitude 36.60000049 is posted with six decimals as '36.600000', accuracy 8.6 as '9', and
  // altitude 0 as null.
  expect(fieldReport(readyReport, mark)).toEqual({
    url: '/rains/store',
    Measurement: '{"rain_level":"12.5"}',
    Theft: null,
    offline_tasks: '[]',
    tasks: '[]',
    source_id: 7,
    rnd: '00412',
    db_key: '13_AbcDefGhik',
    lng: '58.900000',
    lat: '36.600000',
    prs: '9',
    alt: null,
    rpt_at: '2025-03-21 08:30:00',
    source: station,
    Samples: null,
    img: photo,
    errors: null,
    Files: [photo],
  })
})

it('takes along samples, notes for the next visit and confirmations that the server missed', () => {
  const task = { type: 'task', title: 'پلمب', body: 'شماره 12' }
  const record = fieldReport(
    {
      ...readyReport,
      newTasks: () => [task],
      note: 'کلید نزد متصدی است',
      offlineTasks: [{ id: 3, visit_msg: '' }],
      samples: [{ brc: '100000' }],
      location: { ...readyReport.location, altitude: 985.5 },
    },
    mark,
  )
  // Altitude 985.5 is rounded to the text '986'.
  expect(record).toMatchObject({ alt: '986', Samples: '[{"brc":"100000"}]' })
  expect(record.offline_tasks).toBe('[{"id":3,"visit_msg":""}]')
  // The note becomes a task of its own with a fixed title, placed after the new tasks.
  expect(JSON.parse(String(record.tasks))).toEqual([
    task,
    { type: 'task', title: 'یادداشت و یادآوری', body: 'کلید نزد متصدی است' },
  ])
})
