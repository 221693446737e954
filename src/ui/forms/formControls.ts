import type { Field, FieldName } from './field'
import { pairOptions } from './times/timeRange'

/** What the controls of a form are made from, as it stands now. */
interface FormState<Data> {
  ID: string
  FormData: Data
  fieldNamed: (name: FieldName<Data>) => Field<FieldName<Data>> | undefined
  /** Whether the rules of a field fail, or the sentence that tells why. */
  errorOf: (name: FieldName<Data>) => boolean | string
  now: () => string | undefined
  /** Hears of every field that the user answers. */
  answered: (name: FieldName<Data>) => unknown
}

const unknownField: Field<never> = {}

/** What a form binds to the controls of its fields, under the names by which they ask for it. */
export function formControls<Data extends object>({
  ID,
  FormData,
  fieldNamed,
  errorOf,
  now,
  answered,
}: FormState<Data>) {
  type Name = FieldName<Data>

  /** Answers a question as its user would. */
  function enter(name: Name, value: unknown) {
    answered(name)
    FormData[name] = value as Data[Name]
  }

  /** A pair reads its times once. Those that the form itself writes later need a new pair to be seen. */
  const entered = { ...FormData }
  const writings = new Map<Name, number>()
  function writingsOf(name: Name) {
    if (FormData[name] !== entered[name]) writings.set(name, (writings.get(name) ?? 0) + 1)
    entered[name] = FormData[name]
    return writings.get(name) ?? 0
  }
  function enterTime(name: Name, time?: string) {
    if (time === undefined) return
    enter(name, time)
    entered[name] = FormData[name]
  }

  const valueOf = (name?: Name) => name && FormData[name]
  const timesFor = ({ MinTime, MaxTime }: Field<Name>) => ({
    MinTime: valueOf(MinTime),
    MaxTime: valueOf(MaxTime),
    BaseTime: now(),
  })

  /** For a control that hands its value out in its own way: `<LicensePlate v-bind="form.about('car_tag')" … />`. */
  const about = (name: Name, field = fieldNamed(name) ?? unknownField) => ({
    id: ID + name,
    EData: field,
    Err: errorOf(name),
  })

  return {
    enter,
    about: (name: Name) => about(name),

    /** For one field: `<InputElement v-bind="form.field('depth')" />`. */
    field(name: Name) {
      const field = fieldNamed(name) ?? unknownField
      return {
        ...about(name, field),
        modelValue: FormData[name],
        'onUpdate:modelValue': (value: unknown) => enter(name, value),
        ...(field.component && timesFor(field)),
      }
    },

    /** For two times that bound each other, as `FormFields` draws them. They are drawn anew when one comes or goes. */
    pair(start: Name, stop: Name) {
      const first = fieldNamed(start) ?? unknownField
      const half = (name: Name) => ({
        ...fieldNamed(name),
        Id: ID + name,
        VIf: fieldNamed(name)?.shown !== false,
      })
      const options = { ...pairOptions(first, fieldNamed(stop)), start: half(start), stop: half(stop) }
      return {
        key: [start, writingsOf(start), writingsOf(stop), options.start.VIf, options.stop.VIf].join(),
        StartInit: String(FormData[start]),
        StopInit: String(FormData[stop]),
        NowInit: now(),
        ErrStart: errorOf(start),
        ErrStop: errorOf(stop),
        options,
        onDataChanged(change: { start?: string; stop?: string }) {
          enterTime(start, change.start)
          enterTime(stop, change.stop)
        },
      }
    },
  }
}
