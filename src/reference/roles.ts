import { lookUp, type CodeTable, type StoredCode } from '@/core/tables/codeTable'

/** What the letter of a post says about its holder. */
export const RuleKeys: CodeTable = {
  C: 'Clerk',
  E: 'Expert',
  B: 'Boss',
  M: 'Manager',
  A: 'Assistant',
  D: 'Driver',
  G: 'Director',
  S: 'Sherkati',
  F: 'Daftardar',
}

/**
 * The posts of the office of water-resources studies have roles of their own. The first role that lists a post
 * is its role.
 */
export const Official: CodeTable<readonly string[]> = {
  WRS_Chief: ['AEI_M'],
  WRS_Master: ['AEIA_B', 'AEIB_B', 'AEIC_B', 'AEID_B'],
  WRS_Surface_Master: ['AEIA_B'],
  WRS_Ground_Master: ['AEIB_B'],
  WRS_Quality_Master: ['AEID_B'],
  WRS_Integration_Master: ['AEIC_B'],
  WRS_Surface_Expert: ['AEIA_E', 'AEIA_E_1', 'AEIA_E_2', 'AEIA_S'],
  WRS_Ground_Expert: ['AEIB_E', 'AEIB_E_1', 'AEIB_E_2', 'AEIB_S'],
  WRS_Quality_Expert: ['AEID_E', 'AEID_E_2', 'AEID_E_3', 'AEID_S'],
  WRS_Integration_Expert: ['AEIC_E', 'AEIC_E_1', 'AEIC_E_2', 'AEIC_E_3', 'AEIC_E_4', 'AEIC_S'],
  WRS_Quality_Laboratory: ['AEID_E_1'],
  WRS_Clerk: ['AEIA_C'],
}

/** The role key of a post id, as "WRS_Clerk" or "Driver"; the empty text for no role. */
export function rule_types(post: StoredCode): string {
  const id = String(post ?? '')
  const role = Object.keys(Official).find(key => Official[key]?.includes(id))
  return role ?? lookUp(RuleKeys, id.split('_')[1]) ?? ''
}
