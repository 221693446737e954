/*
 * Checks what a finished visit turns into and what holds it back. One complete visit is the base,
 * and cases vary it through `withAnswers` or a spread. `visitRecord` is compared with the whole
 * posted record, `visitTasks` with the tasks it leaves, and the checks of `visitSections` with the
 * first message the user gets. All cases share the base objects, so a case must copy them and not
 * write to them.
 */
import { expect, it } from 'vitest'
import type { VisitKind } from '@/core/tables/visits'
import { firstObstacle } from '@/reports/frame/review'
import { checksOf, isAnyPreparing } from '@/reports/sections/section'
import { visitRecord, visitSections, type Visit } from './visitRecord'
import { visitTasks, type VisitSheet } from './visitSheet'

const photo = new File(['photo'], '1.jpeg')
const taken = { imageUrl: 'data:', photo, isPreparing: false }

const sheet: VisitSheet = {
  kind: 'GroundWater',
  answers: {
    visit: {
      well_status: 'فعال',
      motor_status: 'روشن',
      owner: 'رضا نوری',
      violation: 'خیر',
      plant_1: 'گندم',
      plants: '["گندم"]',
      gallery: '',
    },
    flow: { output_type: 'وجود دارد', water_flow: '12.5' },
    meter: {
      counter: 'دارد',
      type: 'پویاک',
      status: 'روشن',
      volume: '1200',
      indoor_seal_status: 'دارای پلمب',
    },
    antenna: {},
  },
  isComplete: () => true,
  // Whatever photo is asked for gets the same file, so the keys of the expected record show which
  // photos the answers call for.
  photoOf: () => taken,
  openTab() {},
}
const visit: Visit = {
  sheet,
  verdict: null,
  location: { latitude: 36.29720049, longitude: 59.6067, accuracy: 8.6, altitude: 0 },
  Distance: 0.04,
  DistanceString: '40 متر',
  source: { id: 1201, type: 42, class: '48213', state: 'خراسان رضوی', owner: 'حسن نوری', well_depth: '120' },
  offlineTasks: [{ id: 3, visit_msg: 'دیده شد' }],
  // This reads the answers of the base sheet. A visit changed by `withAnswers` therefore still
  // gives the tasks of the base.
  newTasks: () => visitTasks(sheet.answers),
  note: 'کلید نزد همسایه است',
  documents: { myFiles: new Map(), isPreparing: false, hasFailed: false },
  filesNeeded: 0,
  board: { ...taken, RandomNumber: '3 - 0 - 7 - 7 - 1' },
}
/**
 * Answers given here replace a whole tab: `{ visit: {} }` empties that tab, while the other three
 * keep theirs. `change` overrides the rest of the sheet, such as its kind.
 */
const withAnswers = (answers: Partial<VisitSheet['answers']>, change: Partial<VisitSheet> = {}): Visit => ({
  ...visit,
  sheet: { ...sheet, ...change, answers: { ...sheet.answers, ...answers } },
})
const mark = { db_key: 'g_AbcdefghiklmnoP', report_time: '2025-08-03 09:30:00' }

it('is posted with all that the office decides by', () => {
  // `toEqual` ignores undefined values, so unanswered fields such as `phone` need no line here.
  // `information` is a string and must match in its order too: visit, flow, meter. It lacks
  // `gallery`, which is empty, and `plant_1`, whose crop goes in `plants`. Latitude 36.29720049
  // becomes '36.297200', accuracy 8.6 becomes '9' and altitude 0 becomes null.
  expect(visitRecord(visit, mark)).toEqual({
    ...mark,
    url: '/reports/create',
    errors: null,
    offline_tasks: '[{"id":3,"visit_msg":"دیده شد"}]',
    tasks: '[{"type":"task","title":"یادداشت و یادآوری","body":"کلید نزد همسایه است"}]',
    source_id: 1201,
    state: 'خراسان رضوی',
    city: '',
    class: '48213',
    source: { class: '48213', state: 'خراسان رضوی', owner: 'حسن نوری' },
    owner: 'رضا نوری',
    status: 'فعال',
    violation: 'خیر',
    output_type: 'وجود دارد',
    water_flow: '12.5',
    counter: 'پویاک',
    counter_status: 'روشن',
    volume: '1200',
    form_type: 'GroundWater',
    information: JSON.stringify({
      well_status: 'فعال',
      motor_status: 'روشن',
      owner: 'رضا نوری',
      violation: 'خیر',
      plants: '["گندم"]',
      ...sheet.answers.flow,
      ...sheet.answers.meter,
    }),
    well_image: photo,
    pipe_image: photo,
    counter_image: photo,
    cover_image: photo,
    rand_str: '3 - 0 - 7 - 7 - 1',
    longitude: '59.606700',
    latitude: '36.297200',
    accuracy: '9',
    altitude: null,
    Files: [],
  })
})

// In a ground water visit `counter` decides: 'دارد' gives the type, any other answer is posted
// itself, even an empty one. The other kinds go by the type alone: 'رهروان' gives the model, here
// 303, and 'سانا' stays as it is.
it.each<{ kind: VisitKind; meter: Record<string, string>; counter: string; because?: string }>([
  { kind: 'GroundWater', meter: { counter: 'ندارد' }, counter: 'ندارد' },
  { kind: 'GroundWater', meter: { counter: '' }, counter: '', because: 'nobody was asked' },
  { kind: 'WaterElectricity', meter: { counter: 'دارد', type: 'رهروان', model: '303' }, counter: '303' },
  { kind: 'Volumetric', meter: { counter: 'دارد', type: 'سانا' }, counter: 'سانا' },
])('names the meter of a $kind visit "$counter"', ({ kind, meter, counter }) => {
  expect(visitRecord(withAnswers({ meter }, { kind }), mark).counter).toBe(counter)
})

it('leaves what was found wrong to the next visitors', () => {
  // Three of the four conditions hold. `counter_violation` is 'خیر', so its task is dropped, and
  // the others keep the order of the function.
  const tasks = visitTasks({
    ...sheet.answers,
    visit: {
      violation: 'بلی',
      violation_description: 'افزایش عمق',
      unauthorized_consumption: 'دارد',
      unauthorized_type: '["صنعتي"]',
    },
    meter: {
      indoor_seal_status: 'فاقد پلمب و نیاز به بررسی',
      new_indoor_seal: '77',
      counter_violation: 'خیر',
    },
  })
  expect(tasks.map(({ type, body }) => [type, body])).toEqual([
    ['violation', 'افزایش عمق'],
    ['unauthorized_consumption', '["صنعتي"]'],
    ['indoor_seal_status', 'پلمب درب داخلی تابلو نیاز به بررسی دارد. شماره پلمب جدید : 77'],
  ])
})

const none = () => undefined
// Two cases fail more than one check, to fix the order: a lacking position is named before the
// lacking well, and the incomplete form before the lacking board.
it.each<{ lacks: string; given: Visit; message?: string }>([
  { lacks: 'nothing', given: visit },
  {
    lacks: 'a position',
    given: { ...visit, verdict: 'location', source: null },
    message: 'اطلاعات مکانی شما معتبر نیست',
  },
  { lacks: 'its well', given: { ...visit, source: null }, message: 'منبعی انتخاب نشده است' },
  { lacks: 'the status', given: withAnswers({ visit: {} }), message: 'وضعیت چاه مشخص نشده است' },
  {
    lacks: 'answers about the meter',
    given: { ...withAnswers({}, { isComplete: tab => tab !== 'meter' }), board: null },
    message: 'فرم بخش کنتور هوشمند کامل نیست',
  },
  {
    lacks: 'the photo of the well',
    given: withAnswers({}, { photoOf: none }),
    message: 'عکسی از محل چاه پیوست نشده است',
  },
  {
    lacks: 'only a photo that nobody needs',
    given: withAnswers(
      { visit: { ...sheet.answers.visit, violation: 'بلی' } },
      { photoOf: id => (id === 'WellViolationImage' ? undefined : taken) },
    ),
  },
  { lacks: 'the board', given: { ...visit, board: null }, message: 'عکس اعتبارسنجی بارگذاری نشده است' },
])('says "$message" where a visit lacks $lacks', ({ given, message }) => {
  expect(firstObstacle(checksOf(visitSections, given))?.message).toBe(message)
})

it('waits until the file of every photo is made, and misses none that nobody sees yet', () => {
  // There is no image yet, but one is on its way. A photo fails its check only if it has no image
  // and is not being prepared, so this one delays the visit without being reported as missing.
  const fresh = { imageUrl: null, photo: null, isPreparing: true }
  expect(isAnyPreparing(visitSections, visit)).toBe(false)
  for (const given of [
    withAnswers({}, { photoOf: () => fresh }),
    { ...visit, board: { ...fresh, RandomNumber: '' } },
  ]) {
    expect(isAnyPreparing(visitSections, given)).toBe(true)
    expect(firstObstacle(checksOf(visitSections, given))).toBeUndefined()
  }
})
