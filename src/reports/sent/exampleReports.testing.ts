/*
 * Builds made-up reports in bulk, the same ones for the same count and code. Nothing is random:
 * people, stations and levels are picked by the remainder of the id, and times are counted back
 * from one fixed moment. Measurements can thus be repeated on equal data.
 */
import type { ReportRecord } from './reportRecord'
import { typeIdOf } from './reportTypes'

const stations = ['سنگ بست', 'پل سفید', 'دره سرو', 'آب باریک علیا', 'چشمه گیلاس', 'کلات', 'اخلمد']
const operators = [
  { id: 11, first_name: 'مریم', last_name: 'احمدی' },
  { id: 12, first_name: 'رضا', last_name: 'کاظمی' },
  { id: 13, first_name: 'نرگس', last_name: 'شریفی' },
]
/**
 * Picked by `id % 8`, so the divisor has to follow the length of this list: id 20001 gets the
 * second entry, level 3.
 */
const levels = [2, 3, 7, 11, 15, 6, 5, 4]

/** The checklist of a station: as many answers as a long tab of a report has. */
const answers = Object.fromEntries(
  Array.from({ length: 30 }, (_, index) => [
    `answer_${index + 1}`,
    index % 3 ? 'سالم و بدون نیاز به تعمیر' : 'نیازمند تعمیر یا تعویض قطعه',
  ]),
)

/** For measurements: reports as rich as those of the server, a minute apart, the newest first. */
export const exampleReports = (count: number, code: string) =>
  Array.from({ length: count }, (_, index): ReportRecord => {
    // Ids fall as the index grows, so the newest report has the highest: a count of 3 gives 20003,
    // 20002, 20001.
    const id = 20_000 + count - index
    const user = operators[id % 3]
    // Months count from 0, so 7 is August. Each index takes off 60,000 ms, which also carries
    // correctly over midnight.
    const time = (hours: number) => new Date(Date.UTC(2025, 7, 3, hours) - index * 60_000).toISOString()
    return {
      type_id: typeIdOf(code, id),
      id,
      user_id: user?.id,
      user,
      lvl: levels[id % 8],
      rpt_at: time(6).slice(0, 19).replace('T', ' '),
      created_at: time(7),
      updated_at: time(8),
      img: `reports/${id}/presence.jpg`,
      docs: [`reports/${id}/1.jpg`, `reports/${id}/2.pdf`],
      rnd: String(10_000 + id),
      lat: 36.1 + index / 1e5,
      lng: 59.2 + index / 1e5,
      alt: 980,
      prs: 12,
      source: { id: 500 + (id % 70), type: 11, name: `${stations[id % 7]} ${id}`, lat: 36.1, lng: 59.2 },
      robots: ['Registered', 'Approved', 'SendMessage'].map((action, step) => ({
        id: id * 10 + step,
        user_id: 11 + step,
        user: operators[step] as { id: number },
        action,
        comment: { message: 'لطفا عدد اشل را با برگه‌ی متصدی مقایسه و نتیجه را همین جا اعلام فرمایید.' },
        created_at: time(9 + step),
      })),
      ...answers,
    }
  })
