import { pickKeys } from '@/core/values/records'
import { coverage } from '@/reports/questions/siteQuestions'
import type { AskedForm } from '@/reports/sent/reportLabels'
import { choicesOf } from '@/ui/forms/choices'
import { chosenValues } from '@/ui/forms/fieldValues'
import { settledAnswers } from '@/ui/forms/formEngine'
import type { Random } from '../random'

export type Findings = Record<string, unknown>

/** One answer to every question that offers some, whether it is asked or not. */
export function choicesIn(form: AskedForm, { pickCommon }: Random): Findings {
  const questions = Object.entries(form.fieldsAfter(form.empty))
  return Object.fromEntries(
    questions.flatMap(([name, { type, options }]) => {
      const choices = type === 'checklist' || type === 'select' ? choicesOf(options) : []
      return choices.length ? [[name, pickCommon(choices).value]] : []
    }),
  )
}

/** What is left of these answers once the form has emptied what it doesn't ask for after all. */
export function keptBy(form: AskedForm, given: Findings): Findings {
  const answers = { ...form.empty, ...given } as Record<string, string>
  const kept = settledAnswers(answers => form.fieldsAfter(answers), answers)
  return pickKeys(kept, Object.keys(given))
}

/** The networks as lists. A few reports have them as texts or as sums of bits, which happens too. */
export function networks({ whole, pickCommon, oneIn }: Random): Findings {
  if (oneIn(4)) return {}
  const [antenna, signal] = [whole(1, 7), whole(1, 31)]
  const signal_power = pickCommon(['خوب', 'متوسط', 'ضعیف'])
  if (oneIn(9)) return { antenna: String(antenna), signal: String(signal), signal_power }
  const lists = [chosenValues(coverage.antenna, antenna), chosenValues(coverage.signal, signal)]
  const [operators, kinds] = oneIn(9) ? lists.map(list => JSON.stringify(list)) : lists
  return { antenna: operators, signal: kinds, signal_power }
}
