import { CropNames, IrrigationKinds, PlaceOptions, UseTypeFlags } from '@/census/fields/censusTables'
import type { CensusSourceType } from '@/census/fields/sourceTypes'
import { bitAnd, toNumber } from '@/core/values/numbers'
import { maxLength, persian_type_valid } from '@/core/values/validators'
import { choices, formOf, quantity } from '@/ui/forms/questions'
import { amount, withFlag } from './kinds'

/** What a source can be used for, as flags of `UseTypeFlags`. */
const [agriculture, green, medicinal, fish, greenhouse, garden, other] = [1, 64, 128, 256, 512, 2048, 4096]

const percent = { min: 1, max: 100, digits: [3, 0] } as const
const share = (label: string, use: number) =>
  quantity(`درصد مصرف ${label}`, percent, [], withFlag('types', use))

const shares = {
  agriculture: share('کشاورزی', agriculture),
  industry: share(' صنعت', 2),
  services: share(' خدمات', 4),
  urban: share('شرب شهری', 8),
  rural: share('شرب روستایی', 16),
  animals: share('دام و طیور', 32),
  green: share(' فضای سبز', green),
  medicinal: share('گیاهان دارویی', medicinal),
  fish: share('آبزی پروری', fish),
  greenhouse: share('گلخانه', greenhouse),
  package: share('آب بستهبندی', 1024),
  garden: share('باغچه', garden),
  other: share('سایر مصارف', other),
}

/** What the water of a source is used for, and which part of it for what. */
export const UsageFields = (type: CensusSourceType) =>
  formOf({
    /** Worked out: the sum of the shares, without what returns to the river. */
    percent: {
      ...quantity('مجموع مصارف', { min: 0, max: 100, digits: [3, 0] }),
      initially: '0',
      print: '',
    },
    types: choices('انواع مصرف', UseTypeFlags),
    ...shares,
    return: {
      ...quantity('درصد بازگشت آب به رودخانه', percent),
      shownWhen: answers => type === 'Creek' && withFlag('types', fish)(answers),
    },
    place: choices('محل مصرف', PlaceOptions, () => ['Pump', 'Creek', 'Motor'].includes(type)),
    use_desc: {
      label: 'توضیحات سایر مصارف',
      type: 'textarea',
      shownWhen: withFlag('types', other),
      rules: { maxLength: maxLength(255), persian_type_valid },
    },
  })

type UsageAnswers = ReturnType<typeof UsageFields>['empty']

/** How a sum of shares stands: below 100 something may be missing, and above it something is wrong. */
export function toneOfTotal(percent: string) {
  const total = toNumber(percent)
  if (total < 0 || total > 100) return 'tone-red'
  return total < 100 ? 'tone-brown' : 'tone-green'
}

export function totalOfShares(answers: UsageAnswers) {
  const used = Object.keys(shares).reduce(
    (sum, name) => sum + toNumber(answers[name as keyof typeof shares]),
    0,
  )
  return String(Math.round(used - toNumber(answers.return)))
}

/** The uses that are asked about once more, since something grows there. */
export const plantTypesOf = (types: string) =>
  bitAnd(types, agriculture | green | medicinal | greenhouse | garden)

const hectares = { min: 0.1, max: 99_999, digits: [5, 1] } as const
const plants = { rules: { maxLength: maxLength(60), persian_type_valid } }

/** What grows with the water of a source. Without the uses all of it is asked. */
export function PlantFields(plantTypes: () => number = () => 0) {
  const grownFor = (use: number) => () => (plantTypes() & use) > 0

  return formOf({
    irrigation: choices('روش آبیاری', IrrigationKinds, grownFor(agriculture)),
    agr_area: amount('سطح زیر کشت زراعی(هکتار)', hectares, [], grownFor(agriculture)),
    grd_area: amount('مساحت باغ(هکتار)', hectares, [], grownFor(agriculture)),
    dominant: {
      label: 'کشت غالب کشاورزی',
      options: CropNames,
      shownWhen: grownFor(agriculture),
      rules: { maxLength: maxLength(250), persian_type_valid },
    },
    grn_area: amount('مساحت فضای سبز(هکتار)', hectares, [], grownFor(green)),
    mdc_area: amount('مساحت زیر کشت گیاهان داروئی(هکتار)', hectares, [], grownFor(medicinal)),
    mdc_type: { ...plants, label: 'نوع گیاه(ان) داروئی', shownWhen: grownFor(medicinal) },
    grh_area: amount('مساحت گلخانه(هکتار)', hectares, [], grownFor(greenhouse)),
    grh_type: { ...plants, label: 'کشت غالب گلخانه', shownWhen: grownFor(greenhouse) },
    gdn_area: amount('مساحت باغچه(هکتار)', hectares, [], grownFor(garden)),
  })
}
