import { maxLength, minLength, not_html_valid } from '@/core/values/validators'

/** A text that is typed, of at least and at most so many characters. */
export const words = (label: string, shortest: number, longest: number) => ({
  label,
  rules: { not_html_valid, minLength: minLength(shortest), maxLength: maxLength(longest) },
})

export const unknown = 'نامشخص'
