/*
 * Computes a slope from two staff readings by stadia: the gap between the hairs gives each
 * distance, the angle joins the two distances, and the middles give the fall.
 */
import { fixedText, toNumber } from '@/core/values/numbers'
import type { longSection } from './surveyQuestions'

/** How far the river falls over a length; no text where the readings don't tell. All lengths are in centimetres. */
export function riverSlope(answers: typeof longSection.empty) {
  // The cast holds because five answers go in and map keeps their number and order.
  const [backTop, backDown, frontTop, frontDown, angle] = [
    answers.back_top,
    answers.back_down,
    answers.front_top,
    answers.front_down,
    answers.rotation_angle,
  ].map(toNumber) as [number, number, number, number, number]
  // Zero counts as missing, like a blank answer.
  const isRead = [backTop, backDown, frontTop, frontDown, angle].every(Boolean)
  if (!isRead || backDown >= backTop || frontDown >= frontTop) return ''

  // A blank or zero factor becomes 100, but a negative one passes and is caught at the end.
  const factor = toNumber(answers.study_factor) || 100
  const [back, front] = [factor * (backTop - backDown), factor * (frontTop - frontDown)]
  const turned = ((angle % 360) * Math.PI) / 180
  // The law of cosines: 180 degrees gives back + front, and 0 gives their difference.
  const length = Math.sqrt(back ** 2 + front ** 2 - 2 * back * front * Math.cos(turned))
  const fall = Math.abs(frontTop + frontDown - backTop - backDown) / 2
  // Squaring hides a negative factor, so the sum is tested as well as the length.
  return back + front > 0 && length > 0 ? fixedText(fall / length, 3) : ''
}
