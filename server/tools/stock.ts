/*
 * Builds the stock of tools that the server starts with, and picks from it what a user carries.
 * createTools first makes the fixed tools of the operator, then a dozen of each kind, all through
 * createTool, which draws names, people and dates from one shared generator. Dates are counted in
 * years from the present, so a tool stays active or expired whenever the server runs. Histories
 * run from newest to oldest, and toolsOf relies on that when it takes the first certificate as the
 * valid one.
 */
import { colleaguesOf } from '@/accounts/people/colleagues'
import type { UserRecord } from '@/core/values/userRecord'
import type { AssignedTool } from '@/reports/questions/meters'
import { Places, ToolNames, type ToolKind } from '@/tools/toolKinds'
import type { CalibrationRecord, HandOverEntry, ToolPlaceEntry, ToolRecord } from '@/tools/toolRecord'
import { findAccount, type Account } from '../accounts/accounts'
import type { Source } from '../places/sourceCatalogue'
import { createRandom, type Random } from '../random'
import { dateText, day, timeText } from '../times'
import { large, small } from './ratings'
import { models, supplies } from './models'

/** A tool with all that was ever done to it, the newest first. */
export interface StoredTool extends ToolRecord {
  id: number
  type: ToolKind
  created_at: string
  updated_at: string
  users: HandOverEntry[]
  calibrations: CalibrationRecord[]
  sources: ToolPlaceEntry[]
  /**
   * Required here, though optional in ToolRecord, so that a new entry can be appended without a
   * check.
   */
  robots: NonNullable<ToolRecord['robots']>
}

/**
 * Leap days are left out, so dates several years away are off by a day or two.
 */
const year = 365 * day
/**
 * Negative years lie in the past: dayIn(-1) is the day 365 days ago.
 */
const dayIn = (years: number) => dateText(Date.now() + years * year)
const stamp = (time: number) => {
  const moment = new Date(time).toISOString()
  return { created_at: moment, updated_at: moment }
}

/** How a person stands in the history of a tool. */
export const personOf = (user: UserRecord) => ({
  user_id: user.id,
  name: colleaguesOf([user])[0]?.name,
  phone: user.phone,
  profile_photo_url: user.profile_photo_url,
})

/**
 * The id becomes source_id, because an entry in the history has an id of its own.
 */
export const placeAt = ({ id, type, study, code }: Source) => ({ source_id: id, type, study, code })

/**
 * Both bounds are years from now, and the id and number derive from the end: until 2 gives id 1020
 * and K-8200. Fields in more come last and replace the defaults.
 */
export const certificate = (from: number, until: number, more: object = {}): CalibrationRecord => ({
  id: Math.round(1000 + until * 10),
  center: 'موسسه تحقیقات آب',
  number: `K-${Math.round(8000 + until * 100)}`,
  phone: '02177312345',
  calibration_at: dayIn(from),
  expired_at: dayIn(until),
  docs: [],
  ...stamp(Date.now() + from * year),
  ...more,
})

type State = 'active' | 'expired' | 'inactive'

interface Stock {
  sources: readonly Source[]
  people: readonly UserRecord[]
}

/** A tool that was bought some years ago, and has been in two pairs of hands. */
function createTool(id: number, type: ToolKind, state: State, random: Random, { sources, people }: Stock) {
  const { pick, whole } = random
  // What remains in sort is the manufacturer and, where there is one, the model; both are copied
  // onto the tool as they are.
  const { names, groups, more, years, ...sort } = models[type]
  const bought = whole(3, 9)
  const entered = Date.now() - bought * year
  const name = pick(names)
  // Three separate draws, so the same person may turn up more than once.
  const [former, receiver, operator] = [pick(people), pick(people), pick(people)]
  const isSupply = type === 'consumer'
  const [unit, amount] = supplies[name] ?? []
  // An even id has handed out half and an odd one a fifth: of 500, that is 250 or 100. Without an
  // amount this stays undefined.
  const given = amount && (id % 2 ? amount / 2 : amount / 5)
  // Years until the newest certificate ends, or until the warranty of a consumable does. A tool
  // checked every 4 years has 2 left, while an expired one ended 0.4 years ago.
  const left = state === 'expired' ? -0.4 : years / 2

  // Without until the tool has not come back, and return_at is null; isWith looks for just that.
  const handed = (type: string, person: UserRecord, since: number, until?: number) => ({
    type,
    ...personOf(person),
    delivered_at: dayIn(-since),
    return_at: until === undefined ? null : dayIn(-until),
    ...stamp(Date.now() - since * year),
  })
  // The order matters: the tool below takes its operator from the first entry and its receiver
  // from the second. The former receiver returns it 1.5 years ago, when the next one gets it.
  const users = [
    { ...handed('operator', operator, 1), ...(isSupply && { amount: given }) },
    handed('receiver', receiver, 1.5),
    handed('receiver', former, bought, 1.5),
  ]
  const [place = '', types = []] = pick(Object.entries(Places))
  // The remainder by 7 spreads tools over the sources: tool 325 takes the first suitable one whose
  // id also leaves 3. Where none fits, the tool has no place.
  const station = sources.find(source => types.includes(source.type) && source.id % 7 === id % 7)
  const places = station
    ? [{ id, place, ...placeAt(station), installed_at: dayIn(-1), ...stamp(Date.now() - year) }]
    : []

  // The older certificate ends where the newer begins: with 4 years between checks and 2 left,
  // they run from -6 to -2 and from -2 to 2. The last update is at least 20 days old, so a sync
  // from a recent time finds only what has changed since.
  const tool: StoredTool = {
    id,
    type,
    group: pick(groups),
    name,
    ...sort,
    ...more,
    ...(isSupply && { tool_type: unit, amount, consumed: given, warranty_date: dayIn(left) }),
    ...(!isSupply && { code: String(whole(10_000, 99_999)), number: `${type.toUpperCase()}-${id}` }),
    owner: 'شرکت آب منطقه‌ای خراسان رضوی',
    pay_date: dayIn(-bought),
    receiver: users[1]?.name,
    operator: isSupply ? null : users[0]?.name,
    place: places[0]?.place,
    company: '110',
    img: null,
    docs: [],
    apr_at: state === 'inactive' ? null : timeText(entered + 2 * day),
    users,
    calibrations: isSupply
      ? []
      : [certificate(left - years, left), certificate(left - 2 * years, left - years)],
    sources: places,
    robots: [],
    created_at: new Date(entered).toISOString(),
    updated_at: new Date(Date.now() - whole(20, 900) * day).toISOString(),
  }
  if (type === 'molina') for (const each of tool.calibrations) each.formula = [large]
  return tool
}

/** What the operators carry. The ratings of one current meter come as a text. */
const carried: [id: number, type: ToolKind, given: Partial<StoredTool>][] = [
  [301, 'ph', { name: 'پی‌اچ‌متر قابل حمل', number: 'PH-20418' }],
  [302, 'ec', { name: 'هدایت‌سنج قابل حمل', number: 'EC-11873' }],
  [303, 'depth', { name: 'عمق‌یاب ۱۰۰ متری', number: 'DS-1042' }],
  [304, 'depth', { name: 'عمق‌یاب ۳۰۰ متری', number: 'DS-3017' }],
  [
    311,
    'molina',
    {
      name: 'مولینه میله‌ای',
      number: 'CM-2207',
      count: 2,
      calibrations: [certificate(-1, 1, { formula: [large, small] })],
    },
  ],
  [
    312,
    'molina',
    {
      name: 'مولینه کابلی',
      number: 'ندارد',
      code: '86114',
      calibrations: [certificate(0, 2, { formula: JSON.stringify([large]) })],
    },
  ],
  [
    313,
    'molina',
    {
      name: 'میکرومولینه',
      number: 'CM-0931',
      calibrations: [certificate(-3, -1, { formula: [small] })],
    },
  ],
]

/**
 * Twelve tools go through this list twice and then take its first two again: 8 active, 2 expired
 * and 2 inactive of each kind. With fewer than five, a kind would lack the inactive state.
 */
const states = ['active', 'active', 'expired', 'active', 'inactive'] as const
const eachKind = 12

/** Some hundred tools of all kinds, in every state. */
export function createTools(stock: Stock, accounts: Account[]) {
  const operator = findAccount(accounts, 'operator')?.record
  const random = createRandom(311)
  const tools = carried.map(([id, type, given]): StoredTool => {
    const tool = createTool(id, type, 'active', random, stock)
    const [first, ...others] = tool.users
    // The account's details replace those of the drawn person, while the dates and the open
    // return_at stay. Without such an account the drawn person remains.
    const users = [{ type: 'operator', ...first, ...(operator && personOf(operator)) }, ...others]
    // The fixed fields come last, so their names, numbers and certificates win over the drawn
    // ones.
    return { ...tool, users, operator: users[0]?.name, ...given }
  })
  for (const type of Object.keys(ToolNames) as ToolKind[]) {
    for (let count = 0; count < eachKind; count++) {
      const state = states[count % states.length] ?? 'active'
      // The list grows with each push, so ids are consecutive: after the seven carried tools they
      // start at 328, above all the fixed ones.
      tools.push(createTool(321 + tools.length, type, state, random, stock))
    }
  }
  return tools
}

/**
 * Ids are compared as text, because an entry made from a form may hold the id as a string.
 */
const isWith = (user: UserRecord) => (entry: HandOverEntry) =>
  entry.type === 'operator' && !entry.return_at && String(entry.user_id) === String(user.id)

/** The approved tools that a user works with, as the app keeps them for its reports. */
export const toolsOf = (tools: readonly StoredTool[], user: UserRecord): AssignedTool[] =>
  tools
    .filter(({ type, apr_at, users }) => type !== 'consumer' && apr_at && users.some(isWith(user)))
    .map(({ id, type, name, number, code, manufacturer, operator, calibrations: [newest] }) => ({
      id,
      type,
      name: name ?? '',
      number: number ?? '',
      code: code ?? '',
      manufacturer: manufacturer ?? '',
      operator: operator ?? '',
      expired_at: newest?.expired_at,
      formula: newest?.formula,
    }))
