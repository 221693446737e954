/** What users choose for their device, by the key of the local storage: the text for "no", then the one for "yes". */
const texts = {
  MapCached: ['noCached', 'Cached'],
  BGSynced: ['noSynced', 'Synced'],
  Referenced: ['noReferenced', 'Referenced'],
} as const

type ChoiceName = keyof typeof texts
type ChoiceText<Name extends ChoiceName> = (typeof texts)[Name][number]

export function keepChoice<Name extends ChoiceName>(name: Name, isYes: boolean): ChoiceText<Name> {
  const text = texts[name][isYes ? 1 : 0]
  localStorage.setItem(name, text)
  return text
}

/** Whatever else stands there means "no", and is replaced by it. */
export const readChoice = <Name extends ChoiceName>(name: Name) =>
  keepChoice(name, localStorage.getItem(name) === texts[name][1])
