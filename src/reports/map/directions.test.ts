/*
 * Checks how the service's answer becomes a title and a duration, and what is asked of it.
 */
import { expect, it } from 'vitest'
import { directionsQuery, readRoutes } from './directions'

/**
 * The text differs from anything the code computes, so a test can tell which of the two was used.
 */
const leg = (seconds: number) => ({
  summary: `after ${seconds} s`,
  duration: { value: seconds, text: 'as the service says' },
  steps: [],
})

// One leg keeps the service's text; several are added up and rounded to minutes: 3600 + 1830 s are
// 90.5 minutes, hence 1 hour 31.
it.each([
  { legs: [7260], text: 'as the service says' },
  { legs: [600, 900], text: '25 دقیقه' },
  { legs: [3600, 1830], text: '1 ساعت و 31 دقیقه' },
  { legs: [3600, 3590], text: '2 ساعت و 0 دقیقه' },
])('a way of $legs seconds takes "$text"', ({ legs, text }) => {
  const [route] = readRoutes({ routes: [{ legs: legs.map(leg) }] })
  expect(route).toMatchObject({ title: `after ${legs[0]} s`, duration_text: text })
})

it('tells where the device is heading, when it knows', () => {
  const from = { latitude: 36.3, longitude: 59.6, speed: 9 }
  const to = { latitude: 36.31, longitude: 59.62 }
  const query = {
    type: 'car',
    origin: '36.3,59.6',
    destination: '36.31,59.62',
    avoidTrafficZone: 'true',
    avoidOddEvenZone: 'false',
    alternative: 'true',
  }
  expect(directionsQuery({ ...from, bearing: null }, to)).toEqual(query)
  // A bearing of 0 is a known direction and has to be sent; only null leaves it out.
  expect(directionsQuery({ ...from, bearing: 0 }, to)).toEqual({ ...query, bearing: '0' })
})
