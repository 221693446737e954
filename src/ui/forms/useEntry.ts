import { computed, ref } from 'vue'
import type { Choice } from './choices'
import type { Field } from './field'
import * as values from './fieldValues'

interface Listener {
  stored: (value: unknown) => void
  chosen: (choice: Choice) => void
}

/** What the user enters into one control. It starts from the stored value and then goes its own way. */
export function useEntry(field: () => Field, initial: unknown, { stored, chosen }: Listener) {
  const shown = ref(values.shownText(field(), initial))
  const unit = ref(1)
  const ticked = ref(values.chosenValues(field(), initial))

  function enter(entry: values.Entry) {
    shown.value = entry.shown
    stored(entry.stored)
    if (entry.choice) chosen(entry.choice)
  }

  return {
    shown,
    /** The text stays as it is being typed. */
    storeTyped: (typed: string) => stored(values.entryTyped(field(), typed, unit.value).stored),
    commit: () => enter(values.entryTyped(field(), shown.value, unit.value)),
    choose: (choice: Choice) => enter(values.entryOfChoice(choice)),
    clear: () => enter({ shown: '', stored: '' }),

    unit: computed({
      get: () => unit.value,
      set(next) {
        shown.value = values.textInOtherUnit(field(), shown.value, unit.value, next)
        unit.value = next
      },
    }),

    ticked: computed({
      get: () => ticked.value,
      set(next) {
        ticked.value = values.keepAllowedChoices(field(), next)
        stored(Array.isArray(initial) ? ticked.value : values.storedChoices(field(), ticked.value))
      },
    }),
  }
}
