import { coverage } from '@/reports/questions/siteQuestions'
import type { AskedForm } from '@/reports/sent/reportLabels'
import { choicesOf } from '@/ui/forms/choices'
import { chosenValues } from '@/ui/forms/fieldValues'
import type { Random } from '../random'
import type { Checklist } from './checklists'

export type Findings = Record<string, unknown>

/** Answers to a checklist, rather the usual ones. */
export function answersTo(checklist: Checklist, random: Random): Findings {
  const answers: Findings = {}
  for (const [question, entry] of Object.entries(checklist)) {
    const [texts, further] = typeof entry === 'string' ? [entry] : entry
    const options = texts.split('|')
    answers[question] = random.pickCommon(options)
    if (further && answers[question] !== options.at(-1)) Object.assign(answers, answersTo(further, random))
  }
  return answers
}

/** Choices made in a form of the app, without those that it doesn't ask for after all. */
export function choicesIn(form: AskedForm, { pickCommon }: Random): Findings {
  const answers: Record<string, string> = { ...form.empty }
  const questions = form.fieldsAfter(answers)
  const names = Object.keys(answers).filter(name => questions[name]?.type === 'checklist')
  for (const name of names) answers[name] = pickCommon(choicesOf(questions[name]?.options)).value
  const asked = form.fieldsAfter(answers)
  return Object.fromEntries(names.flatMap(name => (asked[name]?.shown ? [[name, answers[name]]] : [])))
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
