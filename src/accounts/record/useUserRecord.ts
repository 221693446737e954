import { reactive } from 'vue'
import { sessionRows } from '@/accounts/devices/sessionRows'
import { useRequestStore } from '@/core/request/requestStore'
import { UserCompleteKey, userImage, UserStatus, userType, type UserRecord } from '@/core/values/userRecord'
import { getValue, InfoKey, labelsFor, UserFormKey, UserKey } from './userFields'

/** What a screen needs to show accounts. Its `InfoKey` is its own and follows the user given to `initUser`. */
export function useUserRecord() {
  const request = useRequestStore()
  const ownInfoKey = reactive({ ...InfoKey })

  return {
    UserKey,
    InfoKey: ownInfoKey,
    UserFormKey,
    UserStatus,
    UserCompleteKey,
    getValue,
    UserImage: userImage,
    UserType: userType,
    initUser(user: UserRecord | null | undefined) {
      if (user) Object.assign(ownInfoKey, labelsFor(user))
    },
    SessionManage: (sessions: unknown) => sessionRows(sessions, request.Token),
  }
}
