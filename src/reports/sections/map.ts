import type { Section } from './section'

/** Where the source is, seen from the user. */
export const mapSection: Section<unknown> = {
  heading: {
    SectionID: 'MapLocationSection',
    icons: 'map-pin',
    title: 'موقعیت منبع',
    description: 'موقعیت منبع روی نقشه نسبت به شما',
  },
  checks: () => [{ flag: 'maps', message: 'بخش نقشه و اطلاعات مکانی کامل نیست' }],
}
