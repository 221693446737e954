/*
 * Builds made-up source records from nothing but their index, so equal counts give equal
 * catalogues, with ids from 1 upwards. Every third record, the first included, is a station with a
 * river; the others are wells with an aquifer.
 */
import type { SourceRecord } from '@/reference/sourceRecord'

const names = ['سنگ بست', 'پل سفید', 'دره سرو', 'آب باریک علیا', 'چشمه گیلاس', 'کلات', 'اخلمد', 'گردنه برفی']
/**
 * Stations have indexes divisible by 3, so index % 3 would give them all the first river; taking %
 * 7 before it gives index 9 the third.
 */
const rivers = ['کشف رود', 'هریرود', 'کال شور']

/** For tests and the gallery: a catalogue as large as wished. */
export const exampleSources = (count: number) =>
  Array.from({ length: count }, (_, index): SourceRecord => {
    const isStation = index % 3 === 0
    return {
      id: index + 1,
      type: isStation ? 21 : 42,
      name: `${isStation ? '' : 'چاه '}${names[index % 8]} ${index + 1}`,
      code: 10_000 + index,
      study: 6001 + (index % 13),
      company: index % 2 ? 110 : 290,
      status: 1 + (index % 4),
      special: index % 8 === 0 ? 1 : 0,
      village: names[(index * 5) % 8],
      tamab: `60-${100 + index}`,
      aquifer: isStation ? null : 'مشهد - چناران',
      river: isStation ? rivers[(index % 7) % 3] : null,
      lat: 36.1 + index / 1e5,
      lng: 59.2 + index / 1e5,
      alt: 980,
    }
  })
