import { maxLength, minLength, not_html_valid } from '@/core/values/validators'
import { answered, choice, choices, never } from '@/ui/forms/questions'

// What reports ask at every kind of site, in the words that all of them use.

export const presence = ['دارد', 'ندارد']
export const condition = ['سالم', 'معیوب', 'ندارد']

/** Which mobile networks reach the site. */
export const coverage = {
  antenna: { ...choices('آنتندهی اپراتورها', ['همراه اول', 'رایتل', 'ایرانسل']), requiredWhen: never },
  signal: choices('نوع شبکه همراه', ['2G', '3G', '4G', '4.5G', '5G'], answered('antenna')),
  signal_power: choice('قدرت سیگنال', ['ضعیف', 'متوسط', 'خوب'], answered('antenna')),
}

export const remarks = {
  label: 'توضیحات را وارد نمایید.',
  type: 'textarea',
  requiredWhen: never,
  rules: { minLength: minLength(2), maxLength: maxLength(255) },
} as const

export const remarksWithoutMarkup = { ...remarks, rules: { ...remarks.rules, not_html_valid } }
