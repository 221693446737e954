import { onScopeDispose, ref, shallowRef } from 'vue'
import { useRoute } from 'vue-router'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { useModelStore } from '@/core/page/modelStore'
import { Toast } from '@/core/page/toast'
import { holdNothing } from '@/core/page/useLayer'
import { askServer } from '@/core/request/askServer'
import type { RequestData } from '@/core/request/formData'
import { RequestBusy, useRequestStore } from '@/core/request/requestStore'
import { attempt } from '@/core/values/attempt'
import { useStepBack } from '@/ui/frame/useStepBack'
import { localCopy, useServerCopy } from '@/ui/lists/useServerCopy'
import type { AccountRecord } from './accountRecord'

interface Answer {
  Model?: AccountRecord
}

/** Never newer than what the server has, or a list would skip what it has not fetched yet. */
const longAgo = '2020-01-01T00:00:00.000000Z'

/**
 * The account that an editor changes: that of its address, else the one that was opened last. It always comes from the
 * server. What this device has may be old or a part of it, and a form made of that would take away what it doesn't show.
 */
export function useEditedAccount() {
  const models = useModelStore()
  const database = useDatabaseStore()
  const request = useRequestStore()
  const held = () => models.User as AccountRecord | null
  const id = String(useRoute().query.id ?? held()?.id ?? '')

  const account = shallowRef<AccountRecord>()
  /** For the form, which begins anew with what a colleague has changed. */
  const formKey = ref(0)
  const hasFailed = ref(false)
  let isClosed = false
  onScopeDispose(() => (isClosed = true))

  async function refresh() {
    hasFailed.value = false
    const reply = await askServer<Answer>('/single-user', { id, action: 'Refreshed' })
    if (reply.end === 'busy') return RequestBusy
    if (isClosed) return
    const Model = reply.end === 'success' ? reply.data?.Model : undefined
    if (String(Model?.id) !== id) return void (hasFailed.value = true)
    account.value = models.User = Model as AccountRecord
  }
  const reload = useServerCopy(localCopy({})).loadOnOpening(async () => {}, refresh)

  const stepBack = useStepBack('app_user', { query: { id } })

  const isSaving = ref(false)

  /** Once the road is free: the catalogue may be on its way for long. */
  async function post(action: string, fields: RequestData = {}) {
    const waitsWhile = () => Boolean(request.Token)
    const reply = await askServer<Answer>('/single-user', { ...fields, id, action }, { waitsWhile })
    const Model = reply.end === 'success' ? reply.data?.Model : undefined
    if (String(Model?.id) !== id) return
    if (String(held()?.id) === id) models.User = Model as AccountRecord
    return Model
  }

  /**
   * Posts an action with its fields, unless a colleague has changed meanwhile what they would replace. By the time of the
   * answer this screen may be closed, and another user opened.
   */
  async function save(action: string, fields: RequestData, isOvertaken: (latest: AccountRecord) => boolean) {
    isSaving.value = true
    const latest = await post('Refreshed')
    const isStale = latest && isOvertaken(latest)
    const Model = latest && !isStale ? await post(action, fields) : undefined
    isSaving.value = false
    if (isStale) {
      account.value = latest
      formKey.value++
      Toast.vesk('warning', 'همکار دیگری نقش یا دسترسی‌های این کاربر را تغییر داده است. تغییرات شما ثبت نشد.')
    }
    if (!Model?.created_at) return
    await attempt('copy of the account', () =>
      database.addRecord('Users', Model.id, { ...Model, updated_at: longAgo }),
    )
    if (isClosed) return
    holdNothing()
    stepBack()
  }

  return { account, formKey, hasFailed, reload, save, isSaving, stepBack }
}
