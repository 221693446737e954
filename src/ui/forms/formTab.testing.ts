import { render } from 'vitest-browser-vue'
import { defineComponent, h, nextTick, type Component } from 'vue'
import { choicesOf } from './choices'
import type { Field } from './field'
import PlainForm from './PlainForm.vue'
import type { Form } from './useForm'

type Answers = Record<string, string | undefined>

/** For tests: shows the tab of a report, and tells how its form stands after some answers. */
export async function openTestTab(Tab: Component, props: object = {}) {
  let exposed: unknown
  await render(defineComponent(() => () => h(Tab, { ...props, ref: (tab: unknown) => (exposed = tab) })))
  const form = exposed as Form<Answers>

  const namesOf = (fits: (name: string) => unknown) => Object.keys(form.FormData).filter(fits)

  return {
    form,
    async answer(answers: Answers) {
      Object.assign(form.FormData, answers)
      await nextTick()
    },
    /** Every question with its first choice, or with 12 where there is none. */
    answerAll() {
      const answers = Object.entries<Field | undefined>(form.fields).map(([name, question]) => {
        const [first] = question?.bitmask ? [] : choicesOf(question?.options)
        return [name, first?.value ?? '12']
      })
      return this.answer(Object.fromEntries(answers))
    },
    empty: () => namesOf(name => !form.FormData[name]),
    notAsked: () => namesOf(name => !form.fields[name]?.shown),
    required: () => namesOf(name => form.fields[name]?.shown && form.fields[name].required),
    optional: () => namesOf(name => form.fields[name]?.shown && !form.fields[name].required),
    /** The fields with a wrong value. */
    wrong: () => form.v$.$errors.map(({ $property }) => $property).filter(name => form.FormData[name]),
  }
}

interface AnyForm {
  empty: object
  fieldsAfter: (answers: never) => object
}

/** The same for a form that its screen makes of the questions alone. */
export const openTestForm = (questions: AnyForm) => openTestTab(PlainForm, { questions })
