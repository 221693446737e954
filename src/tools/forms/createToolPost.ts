import { useDatabaseStore } from '@/core/database/databaseStore'
import { dismissErrors } from '@/core/page/toast'
import { askServer, isUnheard, tellFirstStands } from '@/core/request/askServer'
import { attempt } from '@/core/values/attempt'
import { randomId } from '@/core/values/ids'
import { isSame } from '@/core/values/records'
import { hasArrived, type Posted } from '@/tools/doneBefore'
import type { ToolKind } from '@/tools/toolKinds'
import type { ToolRecord } from '@/tools/toolRecord'

const day = 86_400_000

/**
 * Posts what one form says about a tool, or a new tool of a kind, so that it is done once. Every try has the same key,
 * but a server may not know that. So where an answer got lost, the app looks first whether it has arrived; as long as
 * it can't, nothing is posted again. While another request runs it waits, as long as `isOpen` holds.
 */
export function createToolPost(subject: ToolRecord | ToolKind, isOpen = () => true) {
  const db_key = randomId(10)
  /** What may have arrived. Its user can have changed the form since. */
  const unheard: Posted[] = []
  let before: readonly ToolRecord[] = typeof subject === 'string' ? [] : [subject]
  /** Older tools are none of ours, even if this device has never listed them. */
  let since = ''

  async function noteFirstTry() {
    if (since) return
    since = new Date(Date.now() - day).toISOString()
    if (typeof subject !== 'string') return
    await attempt('tools of a kind', async () => {
      before = (await useDatabaseStore().getRecords(
        'Tools',
        'type_id',
        `${subject}_`,
      )) as object[] as ToolRecord[]
    })
  }

  /** The same as the server has it now, if it can be read. */
  async function readNow(showError: boolean): Promise<readonly ToolRecord[] | null | undefined> {
    const manner = { showError, waitsWhile: () => true }
    if (typeof subject === 'string') {
      const reply = await askServer<ToolRecord[]>('/tools', { type: subject, LastUpdated: since }, manner)
      return reply.end === 'success' ? reply.data : null
    }
    const fields = { description: '', action: 'Refreshed' }
    const reply = await askServer<{ Model?: ToolRecord }>(`/tools/${subject.id}`, fields, manner)
    return reply.end === 'success' && reply.data?.Model ? [reply.data.Model] : null
  }

  /** What became of the tries without an answer. The one that has arrived may say something else than `fields`. */
  async function lookForThem(fields: Posted, showError: boolean) {
    const now = await readNow(showError)
    if (!Array.isArray(now)) return 'unknown'
    const arrived = unheard.find(posted => hasArrived(posted, before, now))
    if (!arrived) return 'missing'
    return isSame(arrived, fields) ? 'arrived' : 'changed'
  }

  /** Tells whether the server has it. */
  return async (fields: Posted) => {
    const earlier = unheard.length ? await lookForThem(fields, true) : 'missing'
    if (earlier === 'changed') tellFirstStands()
    if (earlier !== 'missing') return earlier === 'arrived'

    await noteFirstTry()
    const url = `/tools/${typeof subject === 'string' ? 'store' : subject.id}`
    const reply = await askServer(url, { ...fields, db_key }, { waitsWhile: isOpen })
    if (!isUnheard(reply)) return reply.end === 'success'

    unheard.push(fields)
    const isThere = (await lookForThem(fields, false)) === 'arrived'
    if (isThere) dismissErrors()
    return isThere
  }
}
