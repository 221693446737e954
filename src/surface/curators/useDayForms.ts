import { computed } from 'vue'
import type { TabForm } from '@/reports/frame/reportAnswers'
import type { CuratorKind } from './curatorKinds'
import { viewOf } from './readingView'
import { openSlots, type OpenSlots } from './slots'
import { useCuratorDay } from './useCuratorDay'
import { useReadingDate } from './useReadingDate'
import { useSheets } from './useSheets'
import { useTheft } from './useTheft'

/** New readings share one form from day to day. What is to be corrected has one of its own. */
const newPage = 'new'

/** The forms of a station's readings, the day to which they belong, and what is known of that. */
export function useDayForms(kind: CuratorKind, station: number | undefined) {
  const tabs = kind.readings.map(reading => ({ reading, sheets: useSheets<TabForm>() }))
  const theft = useTheft(kind.theftKey, () => ({
    date: date.value,
    refused: day.value?.waiting?.refused?.theft,
  }))
  const isTyped = () => theft.isBegun || tabs.some(({ sheets }) => sheets.isBegun)

  const { now, date, pickDate } = useReadingDate(isTyped)
  const { db_key, day, refusedDates, readAnew } = useCuratorDay(
    () => station,
    () => date.value,
  )
  const open = computed<OpenSlots>(former => openSlots(kind.readings, date.value, now.value, former))

  function tabOf({ reading, sheets }: (typeof tabs)[number]) {
    const view = computed(() => day.value && viewOf(reading, day.value, open.value.slots.includes(reading)))
    const given = computed(() => (typeof view.value?.form === 'object' ? view.value.form : null))
    const page = computed(() =>
      given.value ? `${date.value} ${given.value.corrections ? 'refused' : 'sent'}` : newPage,
    )
    /** The form that shows, if one does. */
    const form = computed(() => (view.value?.form ? sheets.on(page.value) : undefined))
    return { reading, sheets, view, given, page, form }
  }
  const readings = tabs.map(tabOf)

  return {
    ...{ date, pickDate, db_key, day, refusedDates, readAnew, isTyped, readings, theft },

    /** What can go now. */
    ready: () =>
      readings.flatMap(({ reading, form: { value: form }, given }) =>
        form?.isTabValid ? { reading, answers: { ...form.FormData }, stamp: given.value?.stamp } : [],
      ),

    /** Notes which forms go now. The function that it gives puts empty ones in their place. */
    noteSent() {
      const sent = readings
        .filter(({ form }) => form.value?.isTabValid)
        .map(({ sheets, page }) => ({ sheets, page: page.value }))
      const renewTheft = theft.noteSent()
      return () => {
        sent.forEach(({ sheets, page }) => sheets.renew(page))
        renewTheft()
      }
    },
  }
}
