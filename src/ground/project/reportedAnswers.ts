import type { FieldsOf } from '@/ui/forms/field'

/** The answers of a form as they are reported. A hidden date stays in its form, in case it is asked for again. */
export function reportedAnswers<Answers extends object>(form: {
  FormData: Answers
  fields: FieldsOf<Answers>
}) {
  const isHiddenDate = (name: string) => {
    const field = form.fields[name as keyof Answers]
    return field?.type === 'date' && field.shown === false
  }
  return Object.fromEntries(
    Object.entries(form.FormData).map(([name, answer]) => [name, isHiddenDate(name) ? '' : answer]),
  )
}
