import {
  lower_character_valid,
  maxLength,
  minLength,
  numeric_character_valid,
  special_character_valid,
  upper_character_valid,
} from '@/core/values/validators'

export const passwordLength = { minLength: minLength(8), maxLength: maxLength(50) }

/** What a new account or a recovered one asks of its password; `strongPasswordHelp` says it in words. */
export const strongPassword = {
  ...passwordLength,
  lower_character_valid,
  upper_character_valid,
  numeric_character_valid,
  special_character_valid,
}
export const strongPasswordHelp = [
  'گذرواژه باید حداقل 8 کاراکتر شامل',
  'یک حرف کوچک، یک حرف بزرگ،',
  'یک عدد و یک کاراکتر خاص باشد',
]

export const repeated = {
  sameAsPassword: (repetition: unknown, { password }: { password: string }) => repetition === password,
}
