import { computed, watch } from 'vue'
import { Toast } from '@/core/page/toast'
import { useRequestStore } from '@/core/request/requestStore'
import { GregorianDate, JalaliDate } from '@/core/values/dates'
import type { TabForm } from '@/reports/frame/reportAnswers'
import { theftTab } from '@/reports/theft/theftQuestions'
import type { CuratorKind } from './curatorKinds'
import { partsToSend } from './day'
import { isDoubtful, viewOf } from './readingView'
import { isOpen, openingOf, openSlots, type OpenSlots } from './slots'
import { useCuratorDay } from './useCuratorDay'
import { useKeptReadings, type TypedReadings } from './useKeptReadings'
import { useReadingDate } from './useReadingDate'
import { useSheets } from './useSheets'
import { useTheft } from './useTheft'

/** New readings share one form from day to day. What is to be corrected has one of its own. */
const newPage = 'new'
const refusedPage = (date: string) => `${date} refused`

/** The forms of a station's readings, the day to which they belong, and what is known of that. */
export function useDayForms(kind: CuratorKind, station: number | undefined) {
  const request = useRequestStore()
  const tabs = kind.readings.map(reading => ({ reading, sheets: useSheets<TabForm>() }))
  const theft = useTheft(kind.theftKey, () => ({
    date: date.value,
    refused: day.value?.waiting?.refused?.theft,
    isNext: (): boolean => going.value.includes('theft'),
  }))
  const isTyped = () => theft.isBegun || tabs.some(({ sheets }) => sheets.isBegun)

  const { now, today, date, pickDate, followToday } = useReadingDate()
  const { db_key, unsentDates, readAnew, findDay, ...known } = useCuratorDay(
    () => station,
    () => date.value,
    () => today.value,
  )
  const { drafts, isRestored, restore } = useKeptReadings(station, { db_key, date })
  const day = computed(() => (isRestored.value ? known.day.value : undefined))

  /** Begins with the readings that a dead page has left, on their own day, unless they have been sent since. */
  async function takeUpTyped(kept: TypedReadings) {
    const found = await findDay(kept.db_key)
    for (const reading of kind.readings) {
      const typed = kept.answers[reading.prefix]
      if (typed && viewOf(reading, found, true).form === 'empty') drafts.set(reading.prefix, typed)
    }
    if (!drafts.size) return
    date.value = kept.date
    const tone = date.value === today.value ? 'info' : 'warning'
    Toast.vesk(tone, `ادامه گزارش ناتمام ${JalaliDate.format(date.value, 'dddd jDD jMMMM')}`)
  }
  watch(known.day, () => restore(takeUpTyped), { once: true })

  const open = computed<OpenSlots>(former => openSlots(kind.readings, date.value, now.value, former))

  // What was refused last night stands before its user until there is something new to read.
  const isNewDayOpen = () => kind.readings.some(slot => isOpen(slot, today.value, now.value))
  followToday(() => !isTyped() && !drafts.size && (isNewDayOpen() || !day.value?.waiting?.refused))

  /** Whether the office may have a reading of which this device knows nothing. */
  const mayBeSent = (reading: CuratorKind['readings'][number]) =>
    !day.value?.sent?.id_date &&
    openingOf(reading, date.value) < (GregorianDate.format(request.SignedInAt) ?? '')

  const shown = tabs.map(({ reading, sheets }) => {
    const view = computed(() => day.value && viewOf(reading, day.value, open.value.slots.includes(reading)))
    const given = computed(() => (typeof view.value?.form === 'object' ? view.value.form : null))
    const page = computed(() => {
      if (!given.value) return newPage
      return given.value.corrections ? refusedPage(date.value) : `${date.value} sent`
    })
    /** The form that shows, if one does. */
    const sheet = computed(() => (view.value?.form ? sheets.on(page.value) : undefined))
    return { reading, sheets, view, given, page, sheet }
  })

  /** The parts of the day that go at the next press. */
  const going = computed(() => {
    const complete = shown.filter(({ sheet }) => sheet.value?.isTabValid)
    const doubtful = shown.filter(({ given }) => given.value && isDoubtful(given.value))
    return partsToSend(
      [...complete.map(({ reading }) => reading.prefix), ...(theft.isComplete ? ['theft'] : [])],
      [...doubtful.map(({ reading }) => reading.prefix), ...(theft.isDoubtful ? ['theft'] : [])],
      day.value?.waiting?.refused,
    )
  })

  const readings = shown.map(tab => {
    const { reading, sheets, view, sheet } = tab
    const isNext = computed(() => going.value.includes(reading.prefix))
    const isLater = computed(() => Boolean(sheet.value?.isTabValid) && !isNext.value)
    /** For the tab strip and the review. */
    const form = computed<TabForm | undefined>(
      () =>
        sheet.value && {
          FormData: sheet.value.FormData,
          isBegun: sheet.value.isBegun && !isLater.value,
          isTabValid: isNext.value,
          beforeSubmit: sheet.value.beforeSubmit,
        },
    )
    return {
      ...tab,
      ...{ isNext, isLater, form },
      mayBeSent: computed(() => view.value?.form === 'empty' && mayBeSent(reading)),
      /** Empties the form of a reading that was refused and given up. */
      forgetRefused: () => sheets.renew(refusedPage(date.value)),
    }
  })

  return {
    ...{ date, pickDate, db_key, day, unsentDates, readAnew, isTyped, readings, theft, drafts },

    /** What can go now. */
    ready: () =>
      readings.flatMap(({ reading, sheet, isNext, given, mayBeSent }) =>
        sheet.value && isNext.value
          ? [
              {
                reading,
                answers: { ...sheet.value.FormData },
                stamp: given.value?.stamp,
                mayBeSent: mayBeSent.value,
              },
            ]
          : [],
      ),

    /** The names of what is complete, but has to go by itself. */
    later: () => [
      ...readings.filter(({ isLater }) => isLater.value).map(({ reading }) => reading.name),
      ...(theft.isLater ? [theftTab.name] : []),
    ],

    /** Notes which forms go now. The function that it gives puts empty ones in their place. */
    noteSent() {
      const sent = readings
        .filter(({ isNext }) => isNext.value)
        .map(({ reading, sheets, page }) => ({ reading, sheets, page: page.value }))
      const renewTheft = theft.noteSent()
      return () => {
        for (const { reading, sheets, page } of sent) {
          sheets.renew(page)
          if (page === newPage) drafts.delete(reading.prefix)
        }
        renewTheft()
      }
    },
  }
}
