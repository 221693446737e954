import { lookUp, mapTable, type CodeTable } from '@/core/tables/codeTable'
import { pickKeys } from '@/core/values/records'
import type { Field } from './field'
import { samabFields } from './samabFields'
import type { DatasetType } from './sourceTypes'
import { wellFields } from './wellFields'

type OfEachType<Value> = Readonly<Record<DatasetType, Value>>

/** The columns of the other types are not known yet: their sources show on maps, with a label. */
const ofTypes = <Value>(Samab: Value, Well: Value, others: Value): OfEachType<Value> => ({
  Samab,
  Well,
  Aqueduct: others,
  Fount: others,
  Barrage: others,
  Creek: others,
  Motor: others,
  Pump: others,
  Dam: others,
})

/** How the cells of a column read. All but the register call their columns as the wells of the census do. */
export const fieldOf = (type: DatasetType, column: string): Field | undefined =>
  lookUp<Field>(type === 'Samab' ? samabFields : wellFields, column)

const samabLabels = mapTable<Field, string>(samabFields, ({ label }) => label)
const wellLabels = mapTable<Field, string>(wellFields, ({ label }) => label)

const samab = (columns: string) => pickKeys(samabLabels, columns.split(' ')) as CodeTable
const well = (columns: string, own: CodeTable = {}): CodeTable => {
  const labels = { ...wellLabels, ...own }
  return pickKeys(labels, columns.split(' '))
}

/** Every column that screens show of a source, with its label. */
export const CensusFieldLabels = ofTypes(samabLabels, wellLabels, {})

/** The short view of a source. */
export const CensusSummaryFields = ofTypes(
  samab(
    'id county affairs village status owner phone code class mo_he license license_date diameter wall depth',
  ),
  well('id county village study mo_he license l_date l_flow l_owner l_uses owner depth', {
    depth: 'عمق چاه (متر)',
  }),
  {},
)

/** What a source can be looked up by. */
export const CensusSearchFields = ofTypes(
  samab(
    'owner melli phone village org utm_x utm_y utm_xh utm_yh lng lat code class mo_he codab license1 license ' +
      'installation digging break move electricity_sub electricity_doc electricity_bill',
  ),
  well('owner l_owner mo_he village license utm_xh utm_yh utm_x utm_y lng lat'),
  {},
)

/** What sources can be narrowed down by. The two basins are no columns: the study area tells them. */
export const CensusFilterFields = ofTypes(
  samab(
    'county affairs study dasht status rated past aquifer consume1_g consume1_t consume2_g consume2_t consume3_g ' +
      'consume3_t license_base motor_type diameter wall depth counter_status counter1_cmp counter1_type ' +
      'counter2_cmp counter2_type counter3_cmp counter3_type land irrigation_land irrigation well_type ' +
      'digging_method activity_status break_amount move_amount flow1 flow2 flow3 hour1 hour2 hour3 volume1 ' +
      'volume2 volume3 tonnage1 tonnage2 tonnage3',
  ),
  well(
    'main basin study county digging has_license l_uses d_year depth diameter wall pump counter c_type c_status ' +
      'motor_room distribution replace curvature total discharge measurable flow_type flow_tool flow pollution ec',
    {
      main: 'حوضه آبریز اصلی',
      basin: 'حوضه آبریز درجه دو',
      depth: 'عمق چاه',
      pollution: 'آلودگی قابل مشاهده؟',
    },
  ),
  {},
)

/** Columns of digits and codes, for which phones offer their numeric keyboard. */
export const PlainSearchFields = [
  'utm_xh',
  'utm_yh',
  'utm_x',
  'utm_y',
  'mo_he',
  'lat',
  'lng',
  'melli',
  'phone',
  'code',
  'class',
  'codab',
  'electricity_sub',
  'electricity_doc',
  'electricity_bill',
]
