import type { CodeTable } from '@/core/tables/codeTable'

interface CodeKind {
  /** What the right code does. */
  does: string
  checkedBy: string
  /** Where a new code is asked for. Without it the user goes back and starts anew. */
  resentBy?: string
  /** The right code signs this device in. */
  withDevice?: true
}

/** The one-time codes by the name that the server gives them. */
export const codeKinds: CodeTable<CodeKind> = {
  Activation: {
    does: 'فعالسازی حساب',
    checkedBy: '/account-activation',
    resentBy: '/send-activation-code',
  },
  ForgetPassword: {
    does: 'بازنشانی گذرواژه',
    checkedBy: '/password_reset_code',
    resentBy: '/send-password-demand-code',
  },
  VerifyLogin: {
    does: 'ورود به حساب',
    checkedBy: '/verify-login',
    withDevice: true,
  },
}
