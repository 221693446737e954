import { ref, shallowRef } from 'vue'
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

  function enter(entry: values.Entry) {
    typed.value = { text: entry.shown, stored: entry.stored }
    stored(entry.stored)
    if (entry.choice) chosen(entry.choice)
  }

  return {
    get shown() {
      if (typed.value && typed.value.stored === held()) return typed.value.text
      const text = values.shownText(field(), held())
      return unit.value === 1 ? text : values.textInOtherUnit(field(), text, 1, unit.value)
    },
    set shown(text) {
      typed.value = { text, stored: held() }
    },
    /** The text stays as it is being typed. */
    storeTyped(text: string) {
      const entry = values.entryTyped(field(), text, unit.value)
      typed.value = { text, stored: entry.stored }
      stored(entry.stored)
    },
    commit() {
      enter(values.entryTyped(field(), this.shown, unit.value))
    },
    choose: (choice: Choice) => enter(values.entryOfChoice(choice)),
    clear: () => enter({ shown: '', stored: '' }),

    get unit() {
      return unit.value
    },
    set unit(next) {
      this.shown = values.textInOtherUnit(field(), this.shown, unit.value, next)
      unit.value = next
    },

    get ticked() {
      if (ticked.value && ticked.value.stored === held()) return ticked.value.choices
      return values.chosenValues(field(), held())
    },
    set ticked(next) {
      const choices = values.keepAllowedChoices(field(), next)
      const value = Array.isArray(held()) ? choices : values.storedChoices(field(), choices)
      ticked.value = { choices, stored: value } // also where it changes nothing, since the user sees another tick
      stored(value)
    },
  }
}
