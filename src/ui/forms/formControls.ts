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

  const shown = { ...FormData }
  const drawings = new Map<Name, number>()

  /** A control reads its value once. One that the form itself writes later needs a new control to be seen. */
  function keyOf(name: Name) {
    if (FormData[name] !== shown[name]) drawings.set(name, (drawings.get(name) ?? 0) + 1)
    shown[name] = FormData[name]
    return `${name}-${drawings.get(name) ?? 0}`
  }
  function enter(name: Name, value: unknown) {
    answered(name)
    shown[name] = FormData[name] = value as Data[Name]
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
    about: (name: Name) => about(name),

    /** For one field: `<InputElement v-bind="form.field('depth')" />`. */
    field(name: Name) {
      const field = fieldNamed(name) ?? unknownField
      return {
        ...about(name, field),
        key: keyOf(name),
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
      const options = { ...pairOptions(first), start: half(start), stop: half(stop) }
      return {
        key: [keyOf(start), keyOf(stop), options.start.VIf, options.stop.VIf].join(),
        StartInit: String(FormData[start]),
        StopInit: String(FormData[stop]),
        NowInit: now(),
        ErrStart: errorOf(start),
        ErrStop: errorOf(stop),
        options,
        onDataChanged(change: { start?: string; stop?: string }) {
          if (change.start !== undefined) enter(start, change.start)
          if (change.stop !== undefined) enter(stop, change.stop)
        },
      }
    },
  }
}
