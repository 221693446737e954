import type { UserRecord } from '@/core/values/userRecord'
import { DefaultAccess } from '@/reference/defaultAccess'
import { postTitle } from '@/reference/posts'
import { rule_types } from '@/reference/roles'
import { reportKinds } from '@/reportKinds'
import type { ThreadEntry } from '@/ui/thread/thread'
import type { Source } from '../places/sourceCatalogue'

/** From when to when something is handed to a user. */
interface Term {
  start_time?: string | null
  stop_time?: string | null
}
type Assigned<Thing> = Thing & Term & { desc?: string }
export type Grant = Term & { type: string; sources: number[] | null }

/** What the office has handed to a user, in the answer fields of these names. */
interface Holdings {
  /** The stations that a curator reads every day. */
  Stations?: Assigned<Source>[]
  /** Limits a kind of report to some sources. */
  Sources?: Grant[]
  /** Colleagues for whom the user stands in, with their rights. */
  Successor?: UserRecord[]
}

export interface Account {
  record: UserRecord
  password: string
  /** A sign-in needs a one-time code after the password. */
  asksForCode?: boolean
  holds: Holdings
  /** What was done to it, and said about it. */
  robots?: ThreadEntry[]
}

export const commonPassword = 'Vesk@1404'
const hired = '2021-04-10T05:30:00.000Z'

const rightsOfRole = (role: string) => [...(DefaultAccess[role] ?? [])]

/** A complete record with a confirmed post and the rights that go with it, but for what is given. */
export function createRecord(given: UserRecord): UserRecord {
  return {
    email: `${given.username}@vesk.example`,
    email_verified_at: null,
    phone: `0915100${String(given.id).padStart(4, '0')}`,
    phone_verified_at: hired,
    state: 11,
    company: 110,
    post: given.post ?? postTitle(given.rule ?? ''), // the search takes time
    rule_verified_at: hired,
    access: rightsOfRole(rule_types(given.rule)),
    education: 'کارشناسی',
    gender: 'مرد',
    profile_photo_url: `/storage/profile-photos/${given.id}.svg`,
    info: { father_name: 'رضا', date_birth: '1986-07-23' },
    created_at: hired,
    updated_at: hired,
    deleted_at: null,
    ...given,
  }
}

/** The right of each letter to review the reports on these subjects. No post brings the first step by itself. */
function reviewRights(letters: string, subjects: RegExp) {
  const reviewed = new Set(Object.values(reportKinds).map(({ access }) => access))
  return [...reviewed]
    .filter(subject => subjects.test(subject))
    .flatMap(subject => [...letters].map(letter => `${subject}_${letter}`))
}

/** Who manages the users of one domain, and an applicant who asks for more than anybody would give. */
const userManagement = {
  'ground.admin': createRecord({
    id: 13,
    username: 'ground.admin',
    first_name: 'فرزانه',
    last_name: 'رستگار',
    gender: 'زن',
    code_melli: '0931275806',
    rule: 'AEIB_B',
    access: rightsOfRole('WRS_Ground_Master'),
  }),
  'quality.admin': createRecord({
    id: 14,
    username: 'quality.admin',
    first_name: 'کامران',
    last_name: 'فلاح',
    code_melli: '0940216681',
    rule: 'AEID_B',
    access: rightsOfRole('WRS_Quality_Master'),
  }),
  'census.admin': createRecord({
    id: 15,
    username: 'census.admin',
    first_name: 'سیما',
    last_name: 'وکیلی',
    gender: 'زن',
    code_melli: '0918640271',
    rule: 'AEIC_B',
    access: rightsOfRole('WRS_Integration_Master'),
  }),
  'transport.admin': createRecord({
    id: 16,
    username: 'transport.admin',
    first_name: 'یدالله',
    last_name: 'خسروی',
    code_melli: '0929508416',
    rule: 'ACBA_E',
    access: ['User_All_V', 'User_Transport_A'],
  }),
  applicant: createRecord({
    id: 17,
    username: 'applicant',
    first_name: 'سینا',
    last_name: 'پارسا',
    code_melli: '0943187524',
    rule: 'AEIB_E',
    rule_verified_at: null,
    access: ['User_All_A', 'Surface_Rain_C'],
  }),
}

/** One account for each way in which the app can meet its user. Those who manage users never review reports. */
const records = {
  ...userManagement,
  operator: createRecord({
    id: 1,
    username: 'operator',
    first_name: 'سعید',
    last_name: 'رحیمی',
    code_melli: '0934128677',
    rule: 'AEIA_S',
    access: rightsOfRole('WRS_Surface_Expert').filter(right => right.endsWith('_C')),
  }),
  curator: createRecord({
    id: 2,
    username: 'curator',
    first_name: 'غلامرضا',
    last_name: 'باغبان',
    code_melli: '0942573102',
    rule: 'AEIA_C',
  }),
  expert: createRecord({
    id: 3,
    username: 'expert',
    first_name: 'مریم',
    last_name: 'کاظمی',
    gender: 'زن',
    code_melli: '0921860544',
    rule: 'AEIA_E',
  }),
  supervisor: createRecord({
    id: 4,
    username: 'supervisor',
    first_name: 'حمید',
    last_name: 'نجفی',
    code_melli: '0917304284',
    rule: 'AEIA_B',
    access: rightsOfRole('WRS_Surface_Master'),
  }),
  admin: createRecord({
    id: 5,
    username: 'admin',
    first_name: 'زهرا',
    last_name: 'موسوی',
    gender: 'زن',
    code_melli: '0945612095',
    phone: '09150000000',
    rule: 'AEI_M',
  }),
  incomplete: createRecord({
    id: 6,
    username: 'incomplete',
    first_name: 'امیر',
    last_name: 'صادقی',
    code_melli: null,
    company: null,
    rule: null,
    rule_verified_at: null,
  }),
  unconfirmed: createRecord({
    id: 7,
    username: 'unconfirmed',
    first_name: 'نرگس',
    last_name: 'اکبری',
    gender: 'زن',
    code_melli: '0939081768',
    rule: 'AEIB_E',
    rule_verified_at: null,
  }),
  unverified: createRecord({
    id: 8,
    username: 'unverified',
    first_name: 'مهدی',
    last_name: 'فرهادی',
    code_melli: '0926457314',
    phone_verified_at: null,
    rule: 'AEIB_S',
  }),
  careful: createRecord({
    id: 9,
    username: 'careful',
    first_name: 'لیلا',
    last_name: 'شریفی',
    gender: 'زن',
    code_melli: '0912746051',
    rule: 'AEID_E',
  }),
  controller: createRecord({
    id: 11,
    username: 'controller',
    first_name: 'پیمان',
    last_name: 'دهقان',
    code_melli: '0937612847',
    rule: 'CM_E',
    access: reviewRights('S', /./),
  }),
  deputy: createRecord({
    id: 12,
    username: 'deputy',
    first_name: 'شهلا',
    last_name: 'افشار',
    gender: 'زن',
    code_melli: '0923750169',
    rule: 'AA_A',
    access: [...reviewRights('P', /^(Ground|Quantity|Quality)_/), ...reviewRights('NAHPW', /^Amar_/)],
  }),
}

export type AccountName = keyof typeof records

const groundExpert = createRecord({
  id: 10,
  username: 'ground.expert',
  first_name: 'بهرام',
  last_name: 'یوسفی',
  code_melli: '0948139201',
  rule: 'AEIB_E',
})

function holdings(sources: Source[]): Partial<Record<AccountName, Holdings>> {
  const near = (type: number) => sources.filter(source => source.type === type && source.company === '110')
  const grantOf = (kind: string, type: number) => ({
    type: kind,
    sources: near(type)
      .slice(0, 5)
      .map(({ id }) => id),
    start_time: null,
    stop_time: null,
  })

  return {
    operator: {
      Sources: [grantOf('Evaporation', 11), grantOf('QualityWell', 43)],
    },
    curator: { Stations: [21, 11, 13].flatMap(type => near(type).slice(0, 1)) },
    expert: { Successor: [groundExpert] },
  }
}

export function createAccounts(sources: Source[]): Account[] {
  const held = holdings(sources)
  const accounts = Object.entries(records).map(([name, record]) => ({
    record: { ...record },
    password: commonPassword,
    asksForCode: name === 'careful',
    holds: held[name as AccountName] ?? {},
  }))
  return [...accounts, { record: { ...groundExpert }, password: commonPassword, holds: {} }]
}

/** Without its prefix: a phone number is the same with "+98", "0" and neither. */
const bareNumber = (phone: string) => phone.replace(/^(\+98|0098|98|0)/, '')

/** By username, e-mail address or phone number, as people sign in. */
export function findAccount(accounts: Account[], name = '') {
  return accounts.find(
    ({ record: { username, email, phone } }) =>
      [username, email].includes(name) || (phone && bareNumber(phone) === bareNumber(name)),
  )
}

/** Whether somebody sees the accounts of others. Rights count only with a confirmed post: applicants ask for any. */
export const managesUsers = ({ record }: Account) =>
  Boolean(record.rule_verified_at && record.access?.some(right => /^User_(\w+_A|All_V)$/.test(right)))
