import { newPassword, repeatedPassword } from '@/accounts/passwords/passwordQuestions'
import { driver } from '@/accounts/record/driverQuestions'
import { gender, identity, login, phone, post, workplace } from '@/accounts/record/identityQuestions'
import { formOf } from '@/ui/forms/questions'

const whereabouts = { gender, phone, ...workplace }

const secret = {
  password: newPassword('گذرواژه'),
  password_confirmation: repeatedPassword('تکرار گذر واژه'),
}

/** In the order in which a failing form leads to what is wrong. */
export const registration = formOf({
  ...identity,
  ...workplace, // before the post, which nobody can choose without a company
  ...post,
  ...login,
  gender,
  phone,
  ...driver,
  ...secret,
})

/** The screen asks for the post once the company is known, since that decides on the posts. */
export const registrationOrder = Object.keys({
  ...identity,
  ...whereabouts,
  ...post,
  ...login,
  ...driver,
  ...secret,
})
