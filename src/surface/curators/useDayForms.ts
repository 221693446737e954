import { computed, watch } from 'vue'
import { Toast } from '@/core/page/toast'
import { useRequestStore } from '@/core/request/requestStore'
import { GregorianDate, JalaliDate } from '@/core/values/dates'
import type { TabForm } from '@/reports/frame/reportAnswers'
import type { FormDraft } from '@/ui/forms/useForm'
import type { Answers, CuratorKind } from './curatorKinds'
import { partsToSend } from './day'
import { forOtherDay, isDoubtful, viewOf } from './readingView'
import { isOpen, openingOf, openSlots, type OpenSlots } from './slots'
import { useCuratorDay } from './useCuratorDay'
import { useReadingDate } from './useReadingDate'
import { useTheft } from './useTheft'

const theftParts = ['Theft', 'Files']

/** The forms of a station's readings, the day to which they belong, and what is known of that. */
export function useDayForms(kind: CuratorKind, station: number | undefined, isSending: () => boolean) {
  const request = useRequestStore()
  const { now, today, date, setDate } = useReadingDate(kind.readings, isSending)
  const { db_key, day, typed, ...known } = useCuratorDay(station, () => date.value)

  const open = computed<OpenSlots>(former => openSlots(kind.readings, date.value, now.value, former))

  /** Whether the office may have a reading of which this device knows nothing. */
  const mayBeSent = (reading: CuratorKind['readings'][number]) =>
    !day.value?.sent?.id_date &&
    openingOf(reading, date.value) < (GregorianDate.format(request.SignedInAt) ?? '')

  const readings = kind.readings.map(reading => {
    const view = computed(() => day.value && viewOf(reading, day.value, open.value.slots.includes(reading)))
    const given = computed(() => (typeof view.value?.form === 'object' ? view.value.form : null))
    const place = typed.placeOfAnswers(reading.prefix, () => Boolean(given.value))
    return {
      ...{ part: reading.prefix, name: reading.name, reading, view, given, place },
      isComplete: computed(() => place.shown?.isTabValid === true),
      isDoubtful: computed(() => Boolean(given.value && isDoubtful(given.value))),
      mayBeSent: computed(() => view.value?.form === 'empty' && mayBeSent(reading)),
    }
  })
  const theft = useTheft(kind.theftKey, typed, () => day.value?.waiting?.refused?.theft)

  const parts = [...readings, theft]
  type Part = (typeof parts)[number]
  /** The parts of the day that go at the next press. */
  const going = computed(() =>
    partsToSend(
      parts.filter(({ isComplete }) => isComplete.value).map(({ part }) => part),
      parts.filter(({ isDoubtful }) => isDoubtful.value).map(({ part }) => part),
      day.value?.waiting?.refused,
    ),
  )
  const isNext = ({ part }: Part) => going.value.includes(part)
  const isLater = (part: Part) => part.isComplete.value && !isNext(part)
  /** For the tab strip and the review. */
  const formOf = (part: Part) =>
    computed<TabForm | undefined>(() => {
      const form = part.place.shown
      const state = { isBegun: Boolean(form?.isBegun) && !isLater(part), isTabValid: isNext(part) }
      return form && { FormData: form.FormData, beforeSubmit: form.beforeSubmit, ...state }
    })
  /** The files go with any record, but for those of a theft that was refused or begun: they wait for it. */
  const documents = () =>
    isNext(theft) || !(theft.refused.value || theft.place.isTyped) ? theft.picker : undefined

  // What was read on another phone meanwhile, or was given up here, is nobody's to send any more.
  watch(day, now => {
    if (!now) return
    const open = readings.filter(({ view }) => view.value?.form || view.value?.isClosed)
    const places = [...open.map(({ place }) => place), theft.place, theft.picker]
    typed.keepOnly([...places.map(({ subject }) => subject), ...theftParts.map(typed.subjectOf)])
  })
  const isTyped = () => typed.days.value.includes(db_key.value)
  watch(
    day,
    () =>
      isTyped() &&
      Toast.vesk('info', `ادامه گزارش ناتمام ${JalaliDate.format(date.value, 'dddd jDD jMMMM')}`),
    { once: true },
  )

  /** Takes what was typed just now along to another day, unless that has it already. */
  async function pickDate(picked: string) {
    const found = await known.findDay(picked)
    const target = known.keyOf(picked)
    for (const { reading } of readings) {
      const { form } = viewOf(reading, found, isOpen(reading, picked, now.value))
      const change = (answers: FormDraft<Answers>) => forOtherDay(reading, answers)
      if (form === 'empty') typed.move(reading.prefix, target, change)
    }
    if (!found.waiting?.refused?.theft) theftParts.forEach(part => typed.move(part, target))
    setDate(picked)
  }

  return {
    ...{ today, date, setDate, pickDate, db_key, day, isTyped, readings, theft, formOf },
    ...{ unsentDates: known.unsentDates, readAnew: known.readAnew },

    /** What can go now, and the names of what is complete, but has to go by itself. */
    ready: () => ({
      readings: readings.filter(isNext).map(({ reading, place, given, mayBeSent }) => ({
        reading,
        answers: { ...place.shown?.FormData },
        stamp: given.value?.stamp,
        mayBeSent: mayBeSent.value,
      })),
      later: parts.filter(isLater).map(({ name }) => name),
      theft: (isNext(theft) && theft.place.shown?.isTabValid && theft.place.shown.FormData) || null,
      documents: documents()?.shown ?? null,
    }),

    /** Notes which forms go now. The function that it gives puts empty ones in their place. */
    noteSent() {
      const places = [...parts.filter(isNext).map(({ place }) => place), documents()]
      const subjects = places.flatMap(place => place?.subject ?? [])
      return () => typed.empty(subjects)
    },

    typedParts: () =>
      parts
        .filter(part => part.place.isTyped || (part === theft && theft.picker.isTyped))
        .map(({ part }) => part),

    /** For whoever leaves the day as it is. */
    dropTyped: () => typed.keepOnly([]),
  }
}
