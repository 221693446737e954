import { computed, ref, watch } from 'vue'
import { useRouter, type LocationQueryRaw } from 'vue-router'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { useNotifyStore } from '@/core/notices/notifyStore'
import { useModelStore, type emptyModels, type ListOptions } from '@/core/page/modelStore'
import { routeTo, type RouteName } from '@/core/page/routeTo'
import { askServer } from '@/core/request/askServer'
import type { RequestData } from '@/core/request/formData'
import { RequestBusy, useRequestStore } from '@/core/request/requestStore'
import { makeRows } from './recordOrder'
import { useListOptions, type OptionsKey } from './useListOptions'
import { useListRows, type OrderValues } from './useListRows'
import { usePreparation } from './usePreparation'
import { localCopy, useServerCopy, type CopySettings } from './useServerCopy'

type ModelKey = keyof ReturnType<typeof emptyModels>

export interface ListSettings<Row extends object> extends CopySettings {
  /** Where the server lists the records. Without it the list shows what the device has. */
  ModelsUrl: string | null
  /** Posted with every fetch. */
  GetDataParam: RequestData
  ModelsStoreOption: OptionsKey
  /** Where the store `model` receives the row that is opened. */
  SingleModelStore: ModelKey | ''
  /** The screen of one record. `idField` names the field of the row by which the address tells the records apart. */
  SingleModelUrl: { name: RouteName; idField?: string; query?: LocationQueryRaw } | null
  orderValues: OrderValues<Row>
}

/**
 * Keeps the rows of a list in step with the server, sorted as the user wants them. What becomes of them is up to
 * the screen:
 * - `onRecords` takes the sorted rows, searches them with `searchFor` and deals them out to the tabs;
 * - `mapRecord` gives the row to keep on the device, or nothing for one that is of no use. `asked` is how the
 *   list stood when the server was asked: the user may have chosen something else since;
 * - `onRestore` runs when the list stands again as it was left, and when the user has turned it to other records:
 *   the screen empties its tabs, since their rows are still to be read.
 *
 * Settings that change while the screen is open are refs of the result.
 */
export function useRecordList<Row extends object>(
  onRecords: (rows: Row[]) => unknown = () => {},
  mapRecord: (row: Row, asked: ListOptions) => Row | false | null | undefined | void = () => {},
  onRestore: () => unknown = () => {},
  settings: Partial<ListSettings<Row>> = {},
) {
  const models = useModelStore()
  const database = useDatabaseStore()
  const request = useRequestStore()
  const notify = useNotifyStore()
  const router = useRouter()

  const ModelsUrl = ref(settings.ModelsUrl ?? '')
  const GetDataParam = ref(settings.GetDataParam ?? {})
  const ModelsStoreOption = ref(settings.ModelsStoreOption ?? '')
  const SingleModelStore = ref(settings.SingleModelStore ?? '')
  const SingleModelUrl = ref(settings.SingleModelUrl ?? null)

  const copy = localCopy(settings)
  const { loadOnOpening, isWaiting, newestUpdate } = useServerCopy(copy)
  const { options, search, setOption, changeOptions } = useListOptions(ModelsStoreOption, onRestore)
  const rows = useListRows({ ...copy, options, orderValues: settings.orderValues, onRecords })
  const { prepare, notice, timesPrepared, isSearching } = usePreparation()

  /** Reads the rows anew. */
  const ManageModels = (isSearch = false) => prepare(rows.readTable, isSearch)

  /** Asks the server for what changed since the newest row on the device. */
  async function getData(extra: RequestData = {}) {
    const url = ModelsUrl.value
    if (!url) return
    const asked = { ...options.value }
    const fields = { ...extra, ...GetDataParam.value }
    const LastUpdated = await newestUpdate(asked.id as string)
    // Another tab of the browser has fetched meanwhile.
    if (LastUpdated && !rows.hasChangeOf(LastUpdated)) ManageModels()

    const reply = await askServer(url, { ...fields, LastUpdated })
    if (reply.end === 'busy') return RequestBusy
    if (asked.id === options.value.id) isFetched.value = reply.end === 'success'
    if (reply.end === 'success') ReceiveData(reply.data, asked)
  }

  async function ReceiveData(data: unknown, asked = options.value) {
    if (Array.isArray(data)) await prepare(() => keepRows(data, asked))
  }

  async function keepRows(answer: Row[], asked: ListOptions) {
    const table = copy.table.value
    if (!table) return rows.holdRows(answer, asked.id)

    const kept = answer.map(row => row && mapRecord(row, asked)).filter(row => Boolean(row)) as Row[]
    if (!kept.length) return
    // In one batch: the next fetch asks for what is newer than the newest row, so none before it may be missing.
    await database.saveBulk(table, kept, undefined, kept.length)
    if (asked.id === options.value.id) await rows.readTable()
  }

  function FilterChanged(key: string, value: unknown) {
    setOption(key, value)
    if (key === 'order' || key === 'dest') window.scrollTo({ top: 0, behavior: 'instant' })
    if (key !== 'TabNum') return prepare(key === 'id' ? rows.readTable : rows.showSorted, key === 'Search')
  }

  /** Whether the server has told what there is. Until then an empty list says nothing. */
  const isFetched = ref(false)

  const loadAndAsk = loadOnOpening(ManageModels, getData)

  /** Turns the list to other records: those on the device at once, then what the server has of them. */
  function turnTo(changed: Partial<ListOptions>) {
    isFetched.value = false
    changeOptions(changed)
    return loadAndAsk()
  }

  /** Whether the server has yet to say what is new. */
  const isConnecting = computed(
    () => Boolean(ModelsUrl.value) && (isWaiting.value || request.RequestUrl === ModelsUrl.value),
  )

  const isUnknown = computed(
    () => Boolean(ModelsUrl.value) && !isFetched.value && !isConnecting.value && timesPrepared.value > 0,
  )

  /** Hands the row to its own screen and opens that. */
  function getSingle(row: Row) {
    if (SingleModelStore.value) Object.assign(models, { [SingleModelStore.value]: row })
    if (!SingleModelUrl.value) return
    const { name, idField, query } = SingleModelUrl.value
    const keys = row as Record<string, unknown>
    const id = idField && keys[idField]
    // Where the address doesn't tell it, the history does: another tab may hand over another record.
    const state = { [SingleModelStore.value]: String(keys[copy.keyField.value] ?? '') }
    return router.push(routeTo(name, id ? { query: { ...query, id: String(id) } } : { query, state }))
  }

  watch(
    () => notify.LastNotification,
    () => getData(),
  )

  return {
    ModelsUrl,
    LocalTableName: copy.table,
    LocalPrimaryKey: copy.keyField,
    GetDataParam,
    ModelsStoreOption,
    SingleModelStore,
    SingleModelUrl,
    SortingModel: options,
    Search: search,
    NotFound: notice,
    TabKey: timesPrepared,
    isSearching,
    isConnecting,
    isUnknown,
    ManageModels,
    FilterChanged,
    turnTo,
    getData,
    getSingle,
    ReceiveData,
    makeRows,
  }
}

export type RecordList<Row extends object> = ReturnType<typeof useRecordList<Row>>
