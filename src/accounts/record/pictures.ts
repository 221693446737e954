import { storedFileAddress } from '@/core/values/files'
import type { UserRecord } from '@/core/values/userRecord'

/** A picture that a user has uploaded. */
export interface Picture {
  /** Its name in the account. */
  key: string
  path: string
  src: string
}

/** The newest first. */
export const picturesOf = (user: UserRecord | null | undefined): Picture[] =>
  Object.entries(user?.docs ?? {})
    .flatMap(([key, path]) =>
      key.startsWith('avatar') && path ? { key, path, src: storedFileAddress(path) } : [],
    )
    .reverse()
