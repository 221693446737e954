import { fullName } from '@/accounts/people/colleagues'
import type { CodeTable } from '@/core/tables/codeTable'
import type { Tone } from '@/core/tables/tones'
import { JalaliDate } from '@/core/values/dates'
import { userImage, userType, type UserRecord, type UserStatus } from '@/core/values/userRecord'
import type { CardData } from '@/ui/lists/cardData'

/** What the list can be sorted by. A card shows the time that its place comes from. */
export const userOrders = [
  { name: 'تاریخ آخرین تغییرات', order: 'updated_at' },
  { name: 'تاریخ ثبت نام', order: 'created_at' },
]

type Status = keyof typeof UserStatus

const tabStatuses: CodeTable<readonly Status[]> = {
  'تایید نشده': ['noConfirm'],
  'تایید شده': ['Confirm'],
  'غیر فعال': ['Delete'],
  'ثبت ناقص': ['noPost', 'Defective', 'NotComplete'],
}

/** The accounts by how far they have come, those that wait for an administrator first. */
export function userTabs(users: readonly UserRecord[]) {
  const standing = users.map(user => ({ user, status: userType(user) }))
  return Object.entries(tabStatuses).map(([title, statuses]) => ({
    title,
    rows: standing.flatMap(({ user, status }) => (status && statuses.includes(status) ? user : [])),
  }))
}

export const userSearchTexts = ({ first_name, last_name, post, code_melli, phone }: UserRecord) => [
  first_name,
  last_name,
  post,
  code_melli,
  phone,
]

/** The badge of each standing. Without a text of its own it has the phone number. */
const badges: Record<Status, { tone: Tone; text?: string }> = {
  Confirm: { tone: 'green' },
  noConfirm: { tone: 'blue' },
  Delete: { tone: 'red' },
  noPost: { tone: 'brown', text: 'بدون نقش' },
  NotComplete: { tone: 'brown', text: 'اطلاعات ناقص' },
  Defective: { tone: 'red', text: 'ثبت نام ناقص' },
}

export function userCard(user: UserRecord, order: string): CardData {
  const badge = badges[userType(user) ?? 'NotComplete']
  const time = order === 'created_at' ? user.created_at : user.updated_at
  return {
    Src: userImage(user),
    // Whoever looks for a person looks for the name, so that is the heading.
    Subject: fullName(user),
    UserName: user.post,
    Time: JalaliDate.formatServerTime(time, 'jDD jMMMM jYYYY - HH:mm'),
    Badge: badge.text ?? user.phone,
    BadgeColors: badge.tone,
  }
}
