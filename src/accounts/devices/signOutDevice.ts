import { askServer, isMissing, unlessMissing } from '@/core/request/askServer'
import type { Session } from './sessionDetails'

/** Gives whether the device is signed out. After a lost answer it was so before, and the server has nothing to end. */
export async function signOutDevice(id: Session['session_id']) {
  const reply = await askServer(`/tokens/${id}`, {}, { showError: unlessMissing })
  return reply.end === 'success' || isMissing(reply)
}
