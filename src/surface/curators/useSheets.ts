import { reactive, shallowReactive } from 'vue'

/** What can be filled in. */
interface Sheet {
  /** Whether it holds something that was typed and not sent. */
  readonly isBegun: boolean
}

/**
 * Forms that take turns in one place, as that for new readings and those for days with a reading to correct. A
 * `KeepAlive` around them keeps what was typed in each:
 *
 *     <KeepAlive><ReadingForm :key="sheets.keyOf(page)" :ref="sheets.hold(page)" … /></KeepAlive>
 */
export function useSheets<Kind extends Sheet>() {
  const sheets = shallowReactive(new Map<string, Kind>())
  const rounds = reactive(new Map<string, number>())
  const keyOf = (page: string) => `${page} ${rounds.get(page) ?? 0}`

  return {
    keyOf,
    hold: (page: string) => (sheet: unknown) => {
      if (sheet) sheets.set(keyOf(page), sheet as Kind)
    },
    on: (page: string) => sheets.get(keyOf(page)),
    /** Puts an empty form in the place of one that was sent. */
    renew(page: string) {
      sheets.delete(keyOf(page))
      rounds.set(page, (rounds.get(page) ?? 0) + 1)
    },
    get isBegun() {
      return [...sheets.values()].some(({ isBegun }) => isBegun)
    },
  }
}
