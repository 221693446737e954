import { lookUp, type CodeTable, type StoredCode } from '@/core/tables/codeTable'
import { CuratorRainStates, CuratorSpecialCodes, FlowTypes, StaffGaugeStates } from '@/core/tables/curators'
import type { DayCell, DayTable } from '@/ui/lists/cardData'
import type { IconName } from '@/ui/look/iconNames'
import { LevelTones } from './reportLevels'
import type { ReportRecord } from './reportRecord'

/** The day of a curator, whose fields begin with the reading: `m_` in the morning, `n_` at noon, `e_` in the evening. */
type Reading = (field: string) => StoredCode

const reading =
  (day: ReportRecord, period: 'm' | 'n' | 'e'): Reading =>
  field =>
    day[`${period}_${field}`] as StoredCode

/** What a code means. A number, or a text of the server, stays as it comes. */
const inWords = (stored: StoredCode, codes: CodeTable = {}) => lookUp(codes, stored) ?? String(stored ?? '')

const { '-1000': dry, '-1002': snow, '-1003': sleet, '-1005': shower, '-1006': hail } = CuratorRainStates
const unknown = 'نامشخص'

const rainOf = (read: Reading) => inWords(read('rs'), CuratorRainStates)
const isFlood = (read: Reading) => inWords(read('fs'), FlowTypes) === FlowTypes[1]

const twice = (day: ReportRecord) => [reading(day, 'm'), reading(day, 'e')]
export const hadFlood = (day: ReportRecord) => twice(day).some(isFlood)
export const hadRain = (day: ReportRecord) => twice(day).some(read => ![dry, ''].includes(rainOf(read)))

const rainIcons: CodeTable<IconName> = { [sleet]: 'cloud-snow', [hail]: 'grain', [shower]: 'cloud-rain' }

function rainCell(read: Reading): DayCell {
  const state = rainOf(read)
  if (!state || state === dry) return { text: state || unknown }
  if (state === snow) {
    const [listed, posted] = [read('swl'), read('sl')].map(water => inWords(water, CuratorSpecialCodes))
    const water = listed || posted
    return { text: water || unknown, icon: 'snowflake' }
  }
  const kind = inWords(read('rt'), CuratorRainStates)
  const icon = lookUp(rainIcons, state) ?? lookUp(rainIcons, kind) ?? 'droplets'
  return { text: inWords(read('rl')) || unknown, icon }
}

function gaugeCell(read: Reading): DayCell {
  const level = inWords(read('wl')) || inWords(read('ls'), StaffGaugeStates)
  return { text: level || unknown, icon: isFlood(read) ? 'ripple' : undefined }
}

/** What was read, in the colour of its review. */
function cell(read: Reading, cellOf: (read: Reading) => DayCell): DayCell {
  const level = Number(read('lvl'))
  return level > 0
    ? { ...cellOf(read), colors: LevelTones[level] ?? 'red' }
    : { text: 'اعلام نشده', colors: 'red' }
}

/** The readings of a day as its card shows them. At noon nothing is read but temperatures. */
export function dayTable(day: ReportRecord, code: string): DayTable {
  const [title, cellOf] = code === 'SCH' ? ['اشل ایستگاه', gaugeCell] : ['بارندگی', rainCell]
  return {
    title,
    Morning: cell(reading(day, 'm'), cellOf),
    Midday: code === 'SCE' ? cell(reading(day, 'n'), () => ({ text: '---' })) : null,
    Evening: cell(reading(day, 'e'), cellOf),
  }
}
