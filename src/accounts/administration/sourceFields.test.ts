/*
 * Takes grants through `sourceAnswers` into form answers and back through `sourcesToSend`, to show
 * that the round trip neither widens nor narrows what an account may see.
 */
import { expect, it } from 'vitest'
import { grantedDomains, sourceAnswers, sourcesToSend } from './sourceFields'

/**
 * `change` lies over the answers as an edit would, so it has to be JSON text.
 */
const sent = (domains: string[], grants: unknown, change = {}) => {
  const { sources } = sourcesToSend(domains, { ...sourceAnswers(domains, grants), ...change })
  return JSON.parse(String(sources))
}

it('sends only the domains that are managed, and nothing that was not there', () => {
  // The order is that of `SourceTypes`, not of the argument.
  expect(grantedDomains(['Quality', 'User', 'Surface'])).toEqual(['Surface', 'Quality'])
  expect(sent(['Surface'], null)).toEqual({
    Surface: {
      start_time: '',
      stop_time: '',
      Hydrometry: [],
      Evaporation: [],
      Rain: [],
      Snow: [],
      Storage: [],
    },
  })
})

it('gives back what nobody has touched: a null that allows nothing, and strange ids', () => {
  const grants = [
    { type: 'QualityWell', sources: [31, '32'], start_time: null, stop_time: '2027-01-01' },
    { type: 'QualityFount', sources: null },
  ]
  // The aqueducts have no grant and become an empty list, while the null of the founts survives.
  expect(sent(['Quality'], grants).Quality).toEqual({
    start_time: '',
    stop_time: '2027-01-01',
    QualityAqueduct: [],
    QualityFount: null,
    QualityWell: [31, '32'],
  })
  expect(sent(['Quality'], grants, { QualityFount: '[]' }).Quality.QualityFount).toEqual([])
})
