import { computed, ref, watch } from 'vue'
import { useRouter, type LocationQueryRaw } from 'vue-router'
import { attempt } from '@/core/attempt'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { useModelStore, type emptyModels, type ListOptions } from '@/core/modelStore'
import { useNotifyStore } from '@/core/notifyStore'
import type { RequestData } from '@/core/session/formData'
import { useRequestStore } from '@/core/session/requestStore'
import { ProcessingText } from './listStatus'
import { oneAtATime } from './oneAtATime'
import { makeRows, sortRecords } from './recordOrder'
import { useListOptions, type OptionsKey } from './useListOptions'
import { useServerCopy, type CopySettings } from './useServerCopy'

type ModelKey = keyof ReturnType<typeof emptyModels>

export interface ListSettings extends CopySettings {
  /** Where the server lists the records. Without it the list shows what the device has. */
  ModelsUrl: string | null
  /** Posted with every fetch. */
  GetDataParam: RequestData
  ModelsStoreOption: OptionsKey
  /** Where the store `model` receives the row that is opened. */
  SingleModelStore: ModelKey | ''
  /** The screen of one record. `id` names the field of the row that becomes the route's own `id`. */
  SingleModelUrl: { name: string; params?: { id: string }; query?: LocationQueryRaw } | null
}

/**
 * Keeps the rows of a list in step with the server, sorted as the user wants them. What becomes of them is up to
 * the screen:
 * - `onRecords` takes the sorted rows, searches them with `searchFor` and deals them out to the tabs;
 * - `mapRecord` gives the row to keep on the device, or nothing for one that is of no use. `asked` is how the
 *   list stood when the server was asked: the user may have chosen something else since;
 * - `onRestore` runs when the list stands again as it was left.
 *
 * Settings that change while the screen is open are refs of the result.
 */
export function useRecordList<Row extends object>(
  onRecords: (rows: Row[]) => unknown = () => {},
  mapRecord: (row: Row, asked: ListOptions) => Row | false | null | undefined | void = () => {},
  onRestore: () => unknown = () => {},
  settings: Partial<ListSettings> = {},
) {
  const models = useModelStore()
  const database = useDatabaseStore()
  const request = useRequestStore()
  const notify = useNotifyStore()
  const router = useRouter()
  const { LocalTableName, LocalPrimaryKey, start, newestUpdate, post } = useServerCopy(settings)

  const ModelsUrl = ref(settings.ModelsUrl ?? '')
  const GetDataParam = ref(settings.GetDataParam ?? {})
  const ModelsStoreOption = ref(settings.ModelsStoreOption ?? '')
  const SingleModelStore = ref(settings.SingleModelStore ?? '')
  const SingleModelUrl = ref(settings.SingleModelUrl ?? null)

  const { SortingModel, Search, keepOption } = useListOptions(ModelsStoreOption, onRestore)
  /** Counts how often the rows were prepared. */
  const TabKey = ref(0)

  const work = ref<'none' | 'processing' | 'searching'>('none')
  const emptyText = ref('موردی برای نمایش وجود ندارد')
  /** What stands in place of cards. Screens set their own words for an empty list. */
  const NotFound = computed({
    get: () => (work.value === 'none' ? emptyText.value : ProcessingText),
    set: text => (emptyText.value = text),
  })
  const isConnecting = computed(() => request.RequestLoading && request.RequestUrl === ModelsUrl.value)

  /** The last answer, where no table keeps it. */
  let received: Row[] = []

  async function readRows() {
    if (!LocalTableName.value) return received
    const keyStart = (SortingModel.value.id as string) || null
    return (await database.getRecords(LocalTableName.value, LocalPrimaryKey.value, keyStart)) as Row[]
  }

  const prepare = oneAtATime(() =>
    attempt('list of records', async () => {
      const rows = await readRows()
      await onRecords(sortRecords(rows, SortingModel.value.order, SortingModel.value.dest))
    }),
  )

  async function ManageModels(searching = false) {
    work.value = searching ? 'searching' : 'processing'
    await prepare()
    work.value = 'none'
    TabKey.value++
  }

  /** Asks the server for what changed since the newest row on the device. */
  async function getData(extra: RequestData = {}) {
    const url = ModelsUrl.value
    if (!url) return
    const asked = { ...SortingModel.value }
    const fields = { ...extra, ...GetDataParam.value }
    const LastUpdated = await newestUpdate(asked.id as string)
    const { data, result } = await post(url, { ...fields, LastUpdated })
    await ReceiveData(data, asked)
    return result
  }

  async function ReceiveData(data: unknown, asked = SortingModel.value) {
    if (!Array.isArray(data)) return
    if (LocalTableName.value) await attempt('rows of the server', () => keep(data, asked))
    else received = data
    await ManageModels()
  }

  /** In one batch: the next fetch asks for what is newer than the newest row, so none before it may be missing. */
  async function keep(answer: Row[], asked: ListOptions) {
    const rows = answer.map(row => mapRecord(row, asked)).filter(row => Boolean(row)) as Row[]
    if (!rows.length || !LocalTableName.value) return
    await database.saveBulk(LocalTableName.value, rows, undefined, rows.length)
  }

  function FilterChanged(key: string, value: unknown) {
    keepOption(key, value)
    if (key !== 'TabNum') return ManageModels(key === 'Search')
  }

  /** Hands the row to its own screen and opens that. */
  function getSingle(row: Row) {
    if (SingleModelStore.value) Object.assign(models, { [SingleModelStore.value]: row })
    if (!SingleModelUrl.value) return
    const { name, params, query } = SingleModelUrl.value
    const id = params && (row as Record<string, unknown>)[params.id]
    return router.push({ name, query, ...(id ? { params: { id: String(id) } } : {}) })
  }

  start(ManageModels, getData)
  watch(
    () => notify.LastNotification,
    () => getData(),
  )

  return {
    ModelsUrl,
    LocalTableName,
    LocalPrimaryKey,
    GetDataParam,
    ModelsStoreOption,
    SingleModelStore,
    SingleModelUrl,
    SortingModel,
    Search,
    NotFound,
    TabKey,
    isSearching: computed(() => work.value === 'searching'),
    isConnecting,
    ManageModels,
    FilterChanged,
    getData,
    getSingle,
    ReceiveData,
    makeRows,
  }
}

export type RecordList<Row extends object> = ReturnType<typeof useRecordList<Row>>
