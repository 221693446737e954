/*
 * Describes the questions of the theft form as data, from which `formOf` makes the form. The
 * police fields share one condition, and the names and numbers among them share their rules; each
 * field then adds its own label and says where it may stay empty.
 */
import { home_phone_valid, maxLength, mobile_phone_valid, or } from '@/core/values/validators'
import { remarks } from '@/reports/questions/siteQuestions'
import { always, choice, dateAndTime, dateWithin, formOf, never, when } from '@/ui/forms/questions'

/**
 * Compares with the text '2', the form in which a choice is kept, not with a number.
 */
const isWithPolice = when('action', '2')
const name = { shownWhen: isWithPolice, rules: { maxLength: maxLength(50) } }
/**
 * A mobile or a landline number will do, for the station as for the officer. `as const` keeps
 * 'tel' a literal type instead of any string.
 */
const phone = {
  inputmode: 'tel',
  shownWhen: isWithPolice,
  rules: { or: or(mobile_phone_valid, home_phone_valid) },
} as const

const theftKinds = { 1: 'گزارش سرقت', 2: 'گزارش تخریب' }
/**
 * Key 2 is the one that `isWithPolice` waits for; renumbering these means changing it there too.
 */
const theftActions = { 1: 'گزارش اولیه', 2: 'تماس با پلیس' }

/** What was stolen or destroyed at a site, and what was done about it. */
export const theft = formOf({
  report: choice('نوع گزارش', theftKinds),
  action: choice('اقدامات انجام شده', theftActions),
  occ_at: {
    ...dateAndTime,
    ...dateWithin('years', 3),
    label: 'زمان تقریبی وقوع',
    init: 'now',
    until: 'call_at',
  },
  call_at: { label: 'زمان صورتجلسه پلیس', shownWhen: isWithPolice },
  court: { ...name, label: 'نام کلانتری یا پاسگاه' },
  phone: { ...phone, label: 'شماره تلفن کلانتری یا پاسگاه' },
  officer: { ...name, label: 'نام افسر پرونده', requiredWhen: never },
  mobile: { ...phone, label: 'شماره تلفن افسر پرونده', requiredWhen: never },
  desc: { ...remarks, label: 'توضیحات را وارد نمایید', requiredWhen: always },
})

/** The tab as every report has it. */
export const theftTab = { title: 'تخریب/سرقت', name: 'تخریب و سرقت', key: 'Theft', needsFile: true }
