import { fixedText } from '@/core/values/numbers'

/** How many kilowatts or horsepower one unit of the other makes. */
const factors: Readonly<Record<string, number>> = { کیلووات: 0.7457, 'اسب بخار': 1.34102 }

export const isPowerUnit = (tag: string) => tag in factors

/** The power of a motor in another unit. What is no number stays as it was typed. */
export function powerInOtherUnit(power: string, unit: string) {
  const isNumber = power.trim() !== '' && Number.isFinite(Number(power))
  return isNumber ? fixedText(Number(power) * (factors[unit] ?? 1), 2) : power
}
