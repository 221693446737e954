import type { CensusSourceType } from '@/census/fields/sourceTypes'
import { plantTypesOf } from './usages'

/** Those answers by which whole sections go. */
export interface Standing {
  type: CensusSourceType
  /** Of a qanat. */
  status?: string
  /** Of a pumping station. */
  operation?: string
  has_flow?: string
  /** What the water is used for. */
  types?: string
}

/** Why a section isn't asked for. It keeps its answers, but neither the review nor the record has them. */
export interface Absence {
  text: string
  /** Follows in bold, and the rest after it. */
  strong?: string
  end?: string
  /** Nothing is missing: somebody has answered so. */
  isAnswered: boolean
}

const because = (text: string): Absence => ({ text, isAnswered: true })

const outOfUse = {
  Aqueduct: because('برای مشاهده این فرم، وضعیت قنات باید دایر باشد'),
  Pump: because('برای مشاهده این فرم، وضعیت بهرهبرداری نباید غیرفعال باشد'),
}
const dry = because('برای مشاهده این فرم، باید منبع دارای آبدهی باشد')

function ofIdleSource({ type, status, operation }: Standing) {
  if (type === 'Aqueduct' && status === '0') return outOfUse.Aqueduct
  return type === 'Pump' && operation === '2' ? outOfUse.Pump : null
}

const ofDrySource = ({ has_flow }: Standing) => (has_flow === '0' ? dry : null)

function ofBareLand({ types = '' }: Standing): Absence | null {
  if (plantTypesOf(types)) return null
  return {
    text: 'برای مشاهده فرم باید مصارف شامل حداقل یکی از موارد',
    strong: 'کشاورزی | فضای سبز | گیاهان دارویی | گلخانه | باغچه',
    end: 'باشد',
    isAnswered: types !== '',
  }
}

/** The sections that can be absent, with the reasons in the order in which they are told. */
const reasons = {
  Measurement: [ofIdleSource],
  Drain: [ofDrySource, ofIdleSource],
  Usages: [ofDrySource, ofIdleSource],
  Plant: [ofIdleSource, ofDrySource, ofBareLand],
}

export type SupplementKey = keyof typeof reasons
export const isSupplement = (section: string): section is SupplementKey => section in reasons

export function absenceOf(section: SupplementKey, standing: Standing): Absence | null {
  for (const reasonIn of reasons[section]) {
    const absence = reasonIn(standing)
    if (absence) return absence
  }
  return null
}
