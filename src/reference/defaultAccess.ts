/*
 * Puts together, for each role key, the list of rights proposed with a post. Subjects that often
 * go together are gathered in groups first; each role then pairs letters with groups or single
 * subjects and spreads the resulting codes into one flat list. It all happens once, when the
 * module loads. The groups are shared, so a subject added to one reaches every role that uses it,
 * under each letter given there.
 */
import type { CodeTable } from '@/core/tables/codeTable'
import { rightsTo, subjectsOf } from './rightCodes'
import type { RightCode } from './rights'

// The rights that are proposed when a user gets a post, by role key. A line reads: this letter for these
// subjects.

const rights =
  <const Letter extends string>(letter: Letter) =>
  <const Subject extends string>(...subjects: (Subject | readonly Subject[])[]) =>
    rightsTo(letter, subjects.flat() as Subject[])
/**
 * The letter is fixed here and the subjects follow at each use. Groups and single subjects may be
 * mixed, since they are flattened by one level: quality with 'Quality_Sample' makes one list of
 * subjects. The const type parameters keep the literal names, so the lists can be held against
 * RightCode.
 */
const C = rights('C')
const A = rights('A')
const P = rights('P')
const D = rights('D')
const E = rights('E')
const T = rights('T')

/**
 * One prefix and the names below it, parted by spaces. 'Surface_Flow' is in neither this group nor
 * upkeep, so a role that needs it names it itself.
 */
const stations = subjectsOf('Surface', 'Hydrometry Evaporation Rain Storage Snow')
const upkeep = subjectsOf('Surface', 'Logger Repair Mapping')
/**
 * Used with the letters A, P and D but not with C, which is why they are kept out of stations.
 */
const curators = subjectsOf('Clerk', 'Hydrometry Evaporation Rain')
const groundwater = [
  ...subjectsOf('Ground', 'Excavation Pump Observation'),
  ...subjectsOf('Quantity', 'Well Aqueduct Fount'),
]
/**
 * Apart from groundwater because only WRS_Chief and the two ground roles get these; the others
 * that have groundwater go without.
 */
const groundUpkeep = subjectsOf('Ground', 'Logger Repair HydroGraph')
/**
 * 'Quality_Sample' is left out on purpose of the lists: WRS_Surface_Master has it under C but not
 * under D, which a joint group couldn't express.
 */
const quality = subjectsOf('Quality', 'Well Aqueduct Fount')
const census = subjectsOf('Amar', 'Well Aqueduct Fount Barrage Creek Motor Dam Pump')

/**
 * No role inherits from another and no letter brings another along, so each list has to be
 * complete: WRS_Surface_Master names stations under C and again under P. A subject may stand under
 * several letters, each giving a code of its own. An empty list, as for WRS_Clerk, means that the
 * role is known but nothing is proposed for it.
 */
export const DefaultAccess: CodeTable<readonly RightCode[]> = {
  WRS_Chief: [
    'User_All_A',
    ...C(stations, upkeep),
    ...D(stations, upkeep, curators, 'Surface_Flow', 'Surface_Tool', 'Surface_Theft'),
    ...C(groundwater, groundUpkeep),
    ...D(groundwater, groundUpkeep, 'Ground_Tool', 'Ground_Theft'),
    ...C(quality, 'Quality_Sample'),
    ...D(quality, 'Quality_Sample', 'Quality_Tool', 'Quality_Theft'),
    ...C(census),
    ...D(census, 'Amar_Tool'),
  ],
  WRS_Surface_Expert: [
    ...C(stations, upkeep, 'Surface_Tool'),
    ...A(stations, upkeep, 'Surface_Flow', curators, 'Surface_Theft'),
    ...D('Surface_Tool'),
    ...C(groundwater, quality, 'Quality_Sample', census),
  ],
  WRS_Surface_Master: [
    'User_Surface_A',
    ...C(stations, upkeep, 'Surface_Tool'),
    ...P(stations, upkeep, 'Surface_Flow', curators, 'Surface_Theft'),
    ...A('Surface_Tool'),
    ...C(groundwater),
    ...D(groundwater),
    ...C(quality, 'Quality_Sample'),
    ...D(quality),
    ...C(census),
    ...D(census),
  ],
  WRS_Ground_Expert: [
    ...C(stations, groundwater, groundUpkeep, 'Ground_Tool'),
    ...A(groundwater, groundUpkeep, 'Ground_Theft'),
    ...D('Ground_Tool'),
    ...C(quality, 'Quality_Sample', census),
  ],
  WRS_Ground_Master: [
    'User_Ground_A',
    ...C(stations),
    ...D(stations, 'Surface_Flow', curators),
    ...C(groundwater, groundUpkeep, 'Ground_Tool'),
    ...P(groundwater, groundUpkeep, 'Ground_Theft'),
    ...A('Ground_Tool'),
    ...C(quality, 'Quality_Sample'),
    ...D(quality),
    ...C(census),
    ...D(census),
  ],
  WRS_Quality_Laboratory: [
    ...C(stations, groundwater, quality, 'Quality_Sample'),
    ...D(quality),
    ...T('Quality_Sample'),
    ...C(census),
  ],
  WRS_Quality_Expert: [
    ...C(stations, groundwater, quality, 'Quality_Sample', 'Quality_Tool'),
    ...A(quality, 'Quality_Sample', 'Quality_Theft'),
    ...D('Quality_Tool'),
    ...C(census),
  ],
  WRS_Quality_Master: [
    'User_Quality_A',
    ...C(stations),
    ...D(stations, 'Surface_Flow', curators),
    ...C(groundwater),
    ...D(groundwater),
    ...C(quality, 'Quality_Sample', 'Quality_Tool'),
    ...P(quality, 'Quality_Sample', 'Quality_Theft'),
    ...A('Quality_Tool'),
    ...C(census),
    ...D(census),
  ],
  WRS_Integration_Expert: [
    ...C(stations, groundwater, quality, 'Quality_Sample', census, 'Amar_Tool'),
    ...A(census),
    ...D('Amar_Tool'),
  ],
  WRS_Integration_Master: [
    'User_Amar_A',
    ...C(stations),
    ...E(stations, 'Surface_Logger'),
    ...D(stations, 'Surface_Flow', curators),
    ...C(groundwater),
    ...E('Ground_Observation', subjectsOf('Quantity', 'Well Aqueduct Fount Logger')),
    ...D(groundwater),
    ...C(quality, 'Quality_Sample'),
    ...E(quality),
    ...D(quality),
    ...C(census, 'Amar_Tool'),
    ...P(census),
    ...A('Amar_Tool'),
  ],
  WRS_Master: [
    ...C(stations),
    ...D(stations, 'Surface_Flow', curators),
    ...C(groundwater),
    ...D(groundwater),
    ...C(quality, 'Quality_Sample'),
    ...D(quality),
    ...C(census),
    ...D(census),
  ],
  WRS_Clerk: [],
  Driver: [],
  Clerk: [],
  Expert: [],
  Daftardar: [],
  Sherkati: [],
  Boss: [],
  Manager: [],
  Assistant: [],
  Director: [],
  user: [],
  '': [],
}
