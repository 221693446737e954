/*
 * Holds the catalogue of rights and derives the rest from it, so that a right is written down
 * once. The constant `domains` feeds the compile-time codes (`RightCode`, `RightSubject`) as well
 * as the tree `Access` for the editor. `AllAccess` is then built from the leaves of that tree,
 * with some rights added and some taken out, and `user_available` picks from it by the User_…
 * rights that somebody holds. These constants are computed once, when the module loads, so their
 * order in the file matters.
 */
import type { UserRecord } from '@/core/values/userRecord'
import { rightsTo, type Word } from './rightCodes'
import { leavesOf, type TreeNode } from './treeNode'

// A right code is a subject and the letter of what may be done with it: "Surface_Hydrometry_C". Codes are
// compared whole: no letter implies another.

/** What each letter allows. */
type Labels = Readonly<Record<string, string>>

/**
 * The order of the keys has no effect here or in the label sets below: the letters of a subject
 * decide which rights it has and in what order they are shown. E is missing because its label
 * names the kind of site; `reportOn` adds it.
 */
const report: Labels = {
  C: 'ثبت گزارش',
  S: 'کنترل گزارش',
  A: 'تایید گزارش',
  P: 'تصویب گزارش',
  V: 'مشاهده گزارش (بدون جزئیات)',
  D: 'مشاهده گزارش (با جزئیات)',
}
const operation: Labels = {
  C: 'ثبت عملیات',
  S: 'کنترل عملیات',
  A: 'تایید عملیات',
  P: 'تصویب عملیات',
  V: 'مشاهده عملیات (بدون جزئیات)',
  D: 'مشاهده عملیات (با جزئیات)',
}
const test: Labels = {
  C: 'ثبت آزمایش',
  S: 'کنترل آزمایش',
  A: 'تایید آزمایش',
  P: 'تصویب آزمایش',
  V: 'مشاهده آزمایش (بدون جزئیات)',
  D: 'مشاهده آزمایش (با جزئیات)',
}
/**
 * There is no V among these, so the editor offers no Quality_Sample_V; `AllAccess` adds that code
 * by hand. C and S speak of the sample itself, the other letters of its test results.
 */
const sample: Labels = {
  C: 'ثبت نمونه کیفی',
  S: 'کنترل نمونه کیفی',
  A: 'تایید نتایج آزمایش',
  P: 'تصویب نتایج آزمایش',
  D: 'مشاهده نتایج آزمایش',
  T: 'ثبت نتایج آزمایش',
}
/**
 * N, H and W occur in no other label set, which lets `AllAccess` drop them from Amar by the letter
 * alone. H is offered for Amar_Well only, as the other census subjects don't list it.
 */
const census: Labels = {
  C: 'ثبت',
  S: 'کنترل',
  N: 'نظارت',
  A: 'تایید',
  H: 'تایید حفاظت',
  P: 'تصویب',
  W: 'انتشار',
  V: 'مشاهده (بدون جزئیات)',
  D: 'مشاهده (با جزئیات)',
}
/**
 * Subjects with these labels list 'C A D' and no more. A letter added to such a subject without a
 * label here would be shown with an empty text.
 */
const tool: Labels = {
  C: 'ثبت ابزار و ادوات',
  A: 'تایید ابزار و ادوات',
  D: 'مشاهده ابزار و ادوات',
}
const hydrograph: Labels = {
  C: 'محاسبه هیدروگراف',
  A: 'تایید هیدروگراف',
  D: 'مشاهده هیدروگراف',
}

/** Reports of a kind of site whose master data can be edited too. */
const reportOn = (site: string): Labels => ({ ...report, E: `ویرایش اطلاعات ${site}` })
/**
 * Each of these five has the six report labels and its own E, so a subject that uses one may list
 * 'C S A P V D E'.
 */
const station = reportOn('ایستگاه')
const well = reportOn('چاه')
const qanat = reportOn('قنات')
const spring = reportOn('چشمه')
const logger = reportOn('دیتالاگر')

/**
 * The spread must come first: V and D then replace the labels of `well`, while its E and the
 * others stay.
 */
const qualityWell: Labels = { ...well, V: 'مشاهده گزارش', D: 'مشاهده با جزئیات' }
const censusOfWells: Labels = { ...census, A: 'تایید مطالعات' }

/**
 * The keys are whole endings rather than single letters, because the one subject of this domain
 * has the id 'User': 'User' and 'Surface_A' make User_Surface_A, the code that `user_available`
 * looks for.
 */
const ownLabels: Labels = {
  Surface_A: 'کاربران و دسترسیهای آبسطحی',
  Ground_A: 'کاربران و دسترسیهای آبزیرزمینی',
  Quality_A: 'کاربران و دسترسیهای پایش کیفی',
  Amar_A: 'کاربران و دسترسیهای آماربرداری',
  All_A: 'تمامی کاربران و دسترسیها',
  All_V: 'مشاهده تمامی کاربران',
}

/**
 * `letters` are parted by single spaces, since both `Word` and the `split` in `Access` rely on
 * that; a double space would yield a right with an empty letter.
 */
type Subject = readonly [id: string, label: string, letters: string, labels: Labels]

/**
 * `as const` keeps ids and letters as literal types, from which `RightCode` is computed;
 * `satisfies` checks the shape without widening them. A subject need not begin with the id of its
 * domain: Clerk_Rain belongs to Surface and Quantity_Well to Ground, so the domain of a right is
 * told by its place here, not by its prefix.
 */
const domains = [
  [
    'Surface',
    'آبهای سطحی',
    [
      ['Surface_Hydrometry', 'ایستگاههای هیدرومتری', 'C S A P V D E', station],
      ['Surface_Evaporation', 'ایستگاههای تبخیرسنجی', 'C S A P V D E', station],
      ['Surface_Rain', 'ایستگاههای بارانسنجی', 'C S A P V D E', station],
      ['Surface_Storage', 'ایستگاههای بارانسنج ذخیرهای', 'C S A P V D E', station],
      ['Surface_Snow', 'ایستگاههای برفسنجی', 'C S A P V D E', station],
      ['Clerk_Hydrometry', 'اندازهگیری متصدیان هیدرومتری', 'S A P V D', report],
      ['Clerk_Evaporation', 'اندازهگیری متصدیان تبخیرسنجی', 'S A P V D', report],
      ['Clerk_Rain', 'اندازهگیری متصدیان بارانسنجی', 'S A P V D', report],
      ['Surface_Logger', 'ایستگاههای دیتالاگری', 'C S A P V D E', station],
      ['Surface_Repair', 'تعمیر و مرمت ایستگاهها', 'C S A P V D', report],
      ['Surface_Mapping', 'مقطعبرداری رودخانهها', 'C S A P V D', report],
      ['Surface_Flow', 'گزارشهای سیلاب', 'S A P V D', report],
      ['Surface_Tool', 'ابزار و ادوات', 'C A D', tool],
    ],
  ],
  [
    'Ground',
    'آبهای زیرزمینی',
    [
      ['Ground_Excavation', 'عملیات حفاری', 'C S A P V D', operation],
      ['Ground_Pump', 'آزمایش پمپاژ', 'C S A P V D', test],
      ['Ground_Observation', 'چاه مشاهدهای', 'C S A P V D E', well],
      ['Quantity_Well', 'چاه انتخابی کمی', 'C S A P V D E', well],
      ['Quantity_Aqueduct', 'قنات انتخابی کمی', 'C S A P V D E', qanat],
      ['Quantity_Fount', 'چشمه انتخابی کمی', 'C S A P V D E', spring],
      ['Ground_Logger', 'دیتالاگر و ادوات الکترونیکی', 'C S A P V D E', logger],
      ['Ground_Repair', 'تعمیر و مرمت چاهها و منابع', 'C S A P V D', report],
      ['Ground_HydroGraph', 'هیدروگراف', 'C A D', hydrograph],
      ['Ground_Tool', 'ابزار و ادوات', 'C A D', tool],
    ],
  ],
  [
    'Quality',
    'پایش کیفی',
    [
      ['Quality_Well', 'چاه انتخابی کیفی', 'C S A P V D E', qualityWell],
      ['Quality_Aqueduct', 'قنات انتخابی کیفی', 'C S A P V D E', qanat],
      ['Quality_Fount', 'چشمه انتخابی کیفی', 'C S A P V D E', spring],
      ['Quality_Sample', 'نمونه کیفی', 'C S T A P D', sample],
      ['Quality_Tool', 'ابزار و ادوات', 'C A D', tool],
    ],
  ],
  [
    'Amar',
    'آماربرداری سراسری',
    [
      ['Amar_Well', 'آماربرداری چاهها', 'C S N A H P W V D', censusOfWells],
      ['Amar_Aqueduct', 'آماربرداری قناتها', 'C S N A P W V D', census],
      ['Amar_Fount', 'آماربرداری چشمهها', 'C S N A P W V D', census],
      ['Amar_Barrage', 'آماربرداری آب بندها', 'C S N A P W V D', census],
      ['Amar_Creek', 'آماربرداری نهر و سردهنهها', 'C S N A P W V D', census],
      ['Amar_Motor', 'موتورپمپهای سیار', 'C S N A P W V D', census],
      ['Amar_Dam', 'آماربرداری سدها', 'C S N A P W V D', census],
      ['Amar_Pump', 'آماربرداری ایستگاههای پمپاژ ثابت', 'C S N A P W V D', census],
      ['Amar_Tool', 'ابزار و ادوات', 'C A D', tool],
    ],
  ],
  [
    'User',
    'مدیریت سامانه',
    [['User', 'مدیریت کاربران', 'Surface_A Ground_A Quality_A Amar_A All_A All_V', ownLabels]],
  ],
] as const satisfies readonly (readonly [id: string, label: string, subjects: readonly Subject[]])[]

type Domain = (typeof domains)[number]
/**
 * Applied to a union, this works on one subject at a time, so letters never mix between subjects:
 * 'Surface_Tool' with 'C A D' gives Surface_Tool_C, Surface_Tool_A and Surface_Tool_D.
 */
type GrantedIn<Entry> = Entry extends readonly [
  infer Id extends string,
  string,
  infer Letters extends string,
  Labels,
]
  ? `${Id}_${Word<Letters>}`
  : never

/** Reports of theft and destruction: rights that a role brings along, not offered one by one. */
type TheftRight = `${'Surface' | 'Ground' | 'Quality'}_Theft_${'S' | 'A' | 'P' | 'V' | 'D'}`

/** A right that somebody may hold. The last ones come with some posts, and nobody grants them one by one. */
export type RightCode =
  GrantedIn<Domain[2][number]> | TheftRight | 'Quality_Sample_V' | 'Ground_HydroGraph_P' | 'Quantity_Logger_E'

/** What a right is about: its code without the letter. */
export type RightSubject = SubjectOf<RightCode>
/**
 * Cuts at the first two underscores: Surface_Rain_C gives Surface_Rain. For user rights the result
 * differs from the id in the tree: User_Surface_A gives User_Surface, where the tree has 'User'.
 */
type SubjectOf<Code> = Code extends `${infer Domain}_${infer Name}_${string}` ? `${Domain}_${Name}` : never

/** Every right that an administrator can grant, as the rights editor shows them: domain, subject, right. */
export const Access: readonly TreeNode[] = domains.map(([id, label, subjects]) => ({
  id,
  label,
  children: subjects.map(([subject, title, letters, labels]) => ({
    id: subject,
    label: title,
    children: letters.split(' ').map(letter => ({ id: `${subject}_${letter}`, label: labels[letter] ?? '' })),
  })),
}))

/**
 * Goes through the tree because the prefix of a code doesn't tell its domain. `Access` must be
 * complete before the first call, which `AllAccess` makes while the module loads.
 */
const rightsOfDomain = (domain: string) =>
  leavesOf(Access.filter(({ id }) => id === domain)).map(({ id }) => id)

/** The rights that count as a domain's own when its users are administered. */
export const AllAccess: Readonly<Record<string, readonly string[]>> = {
  Surface: [...rightsOfDomain('Surface'), ...rightsTo('SAPVD', ['Surface_Theft'])],
  Ground: [...rightsOfDomain('Ground'), ...rightsTo('SAPVD', ['Ground_Theft'])],
  Quality: [
    ...rightsOfDomain('Quality').filter(right => !['Quality_Sample_T', 'Quality_Sample_D'].includes(right)),
    'Quality_Sample_V',
    ...rightsTo('SAPVD', ['Quality_Theft']),
  ],
  Amar: rightsOfDomain('Amar').filter(right => !/_[NHW]$/.test(right)),
  User: rightsOfDomain('User'),
}

/** The domains that a user administers, and the rights that he may grant there. Substitutes don't count. */
export function user_available(user: Pick<UserRecord, 'access'> | null | undefined) {
  // Anything but a list counts as no rights. In a text, `includes` would search for a part of it
  // and could find 'User_All_A' inside.
  const access = Array.isArray(user?.access) ? user.access : []
  // User_All_A opens the five domains, and it is the sole way to 'User': a User_User_A would
  // change nothing. User_All_V opens none.
  const available_types = Object.keys(AllAccess).filter(
    domain => access.includes('User_All_A') || (domain !== 'User' && access.includes(`User_${domain}_A`)),
  )
  // A holder of User_Surface_A and User_Ground_A gets 82 + 64 = 146 codes, those of Surface first.
  return { available_types, available_array: available_types.flatMap(domain => AllAccess[domain] ?? []) }
}
