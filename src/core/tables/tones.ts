/**
 * What a colour says about a record: deleted or missing, returned, registered or selected, approved, edited.
 * On the screen it is the class "tone-" and this name, which suits both themes.
 */
export type Tone = 'red' | 'brown' | 'purple' | 'green' | 'blue'

/** Text, border and background, for the light theme. */
export type BadgeColors = readonly [text: string, border: string, background: string]

export const ToneColors: Readonly<Record<Tone, BadgeColors>> = {
  red: ['#6a040f', '#ff4d6d', '#ffccd5'],
  brown: ['#582707', '#8b5d33', '#ffedd8'],
  purple: ['#47026c', '#9d4edd', '#e0aaff'],
  green: ['#004b23', '#25a244', '#b7efc5'],
  blue: ['#1c1570', '#0c44ac', '#caf0f8'],
}
