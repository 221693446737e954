import { computed, onScopeDispose, ref, shallowReactive, shallowRef, toRaw, watch, type Ref } from 'vue'
import {
  deleteDraft,
  draftKey,
  draftKeys,
  hearOfDrafts,
  readDraft,
  writeDraft,
} from '@/core/database/draftsDatabase'
import { useRequestStore } from '@/core/request/requestStore'
import { attempt } from '@/core/values/attempt'
import type { HeldFile } from '@/core/values/files'
import { isSame } from '@/core/values/records'
import { sleep } from '@/core/values/sleep'
import type { TabForm } from '@/reports/frame/reportAnswers'
import { timeNow } from '@/ui/forms/times/timeRange'
import type { FormDraft } from '@/ui/forms/useForm'
import type { Answers } from './curatorKinds'

/** What was typed in one form: its answers, or the files that were chosen. */
type Typed = FormDraft<Answers> | readonly HeldFile[]

/** A form with questions, as it exposes itself. */
export interface AnswerForm extends TabForm {
  readonly draft: FormDraft<Answers>
}

/** As the device keeps it. */
interface KeptTyping {
  /** That of the day to which it belongs. */
  db_key: string
  typed: Typed
}

/** The forms open all the same where the drafts don't. */
const longestRead = 4000

const dayNow = () => timeNow().slice(0, 10)

/** The day to which a subject belongs, by its key. */
const dayOf = (subject: string) => subject.split(' ')[0] ?? ''

/**
 * What was typed at a station and not sent. Each form has it under its subject: the day, and what is read there, as in
 * "57_2024-05-10 m_". It lies on the device, too: the phone may close the page, and a gauge that was emptied can't be
 * read again. `db_key` is that of the day on the screen.
 */
export function useTypedForms(station: number | undefined, db_key: Readonly<Ref<string>>) {
  const owner = useRequestStore().User?.id
  const keyOf = (subject: string) => draftKey(subject, owner)

  const typed = shallowReactive(new Map<string, Typed>())
  /** The days on which each subject was begun on this page. */
  const begun = new Map<string, string>()
  /** Grows when forms have to begin anew, since something that was typed has gone. */
  const round = ref(0)

  let steps: Promise<unknown> = Promise.resolve()
  function keep(subject: string, now: Typed | null) {
    if (isSame(now, toRaw(typed).get(subject) ?? null)) return
    if (!typed.has(subject)) begun.set(subject, dayNow())
    if (now) typed.set(subject, now)
    else typed.delete(subject)

    const kept: KeptTyping | null = now && { db_key: dayOf(subject), typed: now }
    const write = () => (kept ? writeDraft(keyOf(subject), kept) : deleteDraft(keyOf(subject)))
    steps = steps.then(() => attempt('keeping what was typed', write))
  }

  const ofStation = keyOf(`${station}_`)
  const subjectIn = (key: string) => key.slice(keyOf('').length)
  const reading = attempt('what was typed before', async () => {
    for (const key of await draftKeys(ofStation)) {
      const kept = (await readDraft(key)) as KeptTyping | undefined
      if (kept && !typed.has(subjectIn(key))) typed.set(subjectIn(key), kept.typed)
    }
  })
  /** What another tab has sent or dropped is not to be sent from here. */
  async function followOtherTab(key: string) {
    if (!key.startsWith(ofStation) || (await readDraft(key))) return
    typed.delete(subjectIn(key))
    round.value++
  }
  onScopeDispose(hearOfDrafts(key => attempt('what another tab has done', () => followOtherTab(key))))

  /** Puts empty forms in the place of these. */
  function empty(subjects: readonly string[]) {
    for (const subject of subjects) keep(subject, null)
    round.value++
  }

  /** What is new on the day. */
  const subjectOf = (part: string) => `${db_key.value} ${part}`

  /** Drops what was typed on the day, but for these subjects. */
  function keepOnly(subjects: readonly string[]) {
    for (const subject of [...typed.keys()])
      if (dayOf(subject) === db_key.value && !subjects.includes(subject)) keep(subject, null)
  }

  /** What was begun today on this page goes along to another day, unless something was typed there. */
  function move<Value extends Typed>(part: string, day: string, change = (typed: Value) => typed) {
    const [from, to] = [subjectOf(part), `${day} ${part}`]
    const moved = typed.get(from) as Value | undefined
    if (!moved || typed.has(to) || begun.get(from) !== dayNow()) return
    keep(to, change(moved))
    keep(from, null)
  }

  /**
   * The place of a form that is made anew for each day, and begins with what was typed there. What is corrected has a form
   * of its own beside the one for what is new:
   *
   *     <ReadingForm :key="place.key" :ref="place.hold" :answers="place.typed()" />
   */
  function placeOf<Form extends object, Value extends Typed>(
    part: string,
    isCorrection: () => boolean,
    typedIn: (form: Form) => Value | null,
  ) {
    const subject = () => subjectOf(part) + (isCorrection() ? ' correction' : '')
    const key = computed(() => `${subject()} ${round.value}`)
    const held = shallowRef<{ key: string; form: Form }>()
    const form = computed(() => (held.value?.key === key.value ? held.value.form : undefined))
    watch(
      () => form.value && typedIn(form.value),
      now => now !== undefined && keep(subject(), now),
    )
    return {
      get subject() {
        return subject()
      },
      get key() {
        return key.value
      },
      hold(form: unknown) {
        if (held.value?.form !== form) held.value = form ? { key: key.value, form: form as Form } : undefined
      },
      /** The form, once it stands. */
      get shown() {
        return form.value
      },
      get isTyped() {
        return typed.has(subject())
      },
      /** What the form begins with. It is read without a trace, or each key press would draw the tab anew. */
      typed: () => toRaw(typed).get(subject()) as Value | undefined,
    }
  }

  /** The same for a form with questions. */
  const placeOfAnswers = (part: string, isCorrection: () => boolean) =>
    placeOf(part, isCorrection, (form: AnswerForm) => (form.isBegun ? form.draft : null))

  return {
    /** Settles when the device has told what it has. */
    isRead: Promise.race([reading, sleep(longestRead)]),
    /** The keys of the days on which something was typed. */
    days: computed(() => [...typed.keys()].map(dayOf)),
    round,
    subjectOf,
    empty,
    keepOnly,
    move,
    placeOf,
    placeOfAnswers,
  }
}

export type TypedForms = ReturnType<typeof useTypedForms>
export type AnswersPlace = ReturnType<TypedForms['placeOfAnswers']>
