import { defineStore } from 'pinia'
import { reactive, toRefs } from 'vue'

/** How a list was last left. Lists add members of their own. */
export interface ListOptions {
  /** The open tab. */
  TabNum: number
  /** The field to sort by, and whether the greatest value comes first. */
  order: string
  dest: boolean
  [member: string]: unknown
}

/** No record handed over. */
export function emptyRecords() {
  return {
    User: null as object | null,
    Tool: null as object | null,
    Station: null as object | null,
    Report: null as object | null,
    /** The `db_key` of a record in the queue. */
    UnsentReport: null as string | null,
    Calibration: null as object | null,
    /** A tool's current place of use, for the form that records the next. */
    ToolSource: {
      Label: '',
      OldUserId: null as string | number | null,
      OldDate: null as string | null,
    },
  }
}

/** The same, and every list as it opens for the first time. */
export function emptyModels() {
  return {
    ...emptyRecords(),
    Users: { TabNum: 0, order: 'updated_at', dest: true } as ListOptions,
    Tools: { TabNum: 0, order: 'updated_at', dest: true, id: 'other' } as ListOptions,
    Reports: {
      TabNum: 0,
      order: 'rpt_at',
      dest: true,
      title: 'گزارشات وسک',
      url: '',
      id: '',
      types: null,
    } as ListOptions,
    UnsentReports: { TabNum: 0, order: 'rpt_at', dest: true } as ListOptions,
  }
}

/**
 * Whether the records that are handed over outlive the page. Once nobody is signed in they must not: an old tab may
 * still show those of who has left.
 */
export const handOver = { isKept: true }

/** Hands a record from the list where it was opened to its own screen, and keeps the options of each list. */
export const useModelStore = defineStore('model', () => toRefs(reactive(emptyModels())), {
  persist: {
    serializer: {
      serialize: models => JSON.stringify(handOver.isKept ? models : { ...models, ...emptyRecords() }),
      deserialize: JSON.parse,
    },
    pick: ['User', 'Tool', 'Station', 'Report', 'Reports', 'UnsentReport', 'Calibration', 'ToolSource'],
  },
})
