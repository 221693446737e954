import { computed, ref, shallowRef } from 'vue'
import type { Choice } from './choices'
import type { Field } from './field'
import * as values from './fieldValues'

interface Listener {
  stored: (value: unknown) => void
  chosen: (choice: Choice) => void
}

/**
 * What the user enters into one control. Their own text stays as they typed it for as long as the form holds what it
 * stands for; a value that the form's own code writes shows at once.
 */
export function useEntry(field: () => Field, held: () => unknown, { stored, chosen }: Listener) {
  const typed = shallowRef<{ text: string; stored: unknown }>()
  const ticked = shallowRef<{ choices: string[]; stored: unknown }>()
  const unit = ref(1)

  function shownText() {
    if (typed.value && typed.value.stored === held()) return typed.value.text
    const text = values.shownText(field(), held())
    return unit.value === 1 ? text : values.textInOtherUnit(field(), text, 1, unit.value)
  }
  function enter(entry: values.Entry) {
    typed.value = { text: entry.shown, stored: entry.stored }
    stored(entry.stored)
    if (entry.choice) chosen(entry.choice)
  }

  return {
    shown: computed({
      get: shownText,
      set: text => (typed.value = { text, stored: held() }),
    }),
    /** The text stays as it is being typed. */
    storeTyped(text: string) {
      const entry = values.entryTyped(field(), text, unit.value)
      typed.value = { text, stored: entry.stored }
      stored(entry.stored)
    },
    commit: () => enter(values.entryTyped(field(), shownText(), unit.value)),
    choose: (choice: Choice) => enter(values.entryOfChoice(choice)),
    clear: () => enter({ shown: '', stored: '' }),

    unit: computed({
      get: () => unit.value,
      set(next) {
        const text = values.textInOtherUnit(field(), shownText(), unit.value, next)
        typed.value = { text, stored: held() }
        unit.value = next
      },
    }),

    ticked: computed({
      get: () =>
        ticked.value && ticked.value.stored === held()
          ? ticked.value.choices
          : values.chosenValues(field(), held()),
      set(next) {
        const choices = values.keepAllowedChoices(field(), next)
        const value = Array.isArray(held()) ? choices : values.storedChoices(field(), choices)
        ticked.value = { choices, stored: value } // also where it changes nothing, since the user sees another tick
        stored(value)
      },
    }),
  }
}
