import {
  lower_character_valid,
  maxLength,
  minLength,
  numeric_character_valid,
  special_character_valid,
  upper_character_valid,
} from '@/core/values/validators'

export const passwordLength = { minLength: minLength(8), maxLength: maxLength(50) }

export const isRepeated = {
  sameAsPassword: (repetition: string, { password }: { password: string }) => repetition === password,
}

const typed = { type: 'password', inputmode: 'email', autocomplete: 'new-password' } as const

/** The password of a new account or a recovered one. */
export const newPassword = (label: string) => ({
  ...typed,
  label,
  info: ['گذرواژه باید حداقل 8 کاراکتر شامل', 'یک حرف کوچک، یک حرف بزرگ،', 'یک عدد و یک کاراکتر خاص باشد'],
  rules: {
    ...passwordLength,
    lower_character_valid,
    upper_character_valid,
    numeric_character_valid,
    special_character_valid,
  },
})

/** The same once more, beside a question named "password". */
export const repeatedPassword = (label: string) => ({ ...typed, label, rules: isRepeated })
