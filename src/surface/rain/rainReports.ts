/*
 * Describes the two kinds of rain reports, measurement and visit, which share one access right but
 * differ in url and form.
 */
import type { ReportKinds } from '@/reports/sent/reportTypes'
import { listedPrecipitation } from '@/surface/precipitation'
import { rainMeasurement, rainVisit } from './rainQuestions'

/**
 * The order comes from the keys as listedPrecipitation writes them, from snow_water_level to
 * stop_time; rain_level is a field but not part of it.
 */
export const rainReports = {
  SRM: {
    url: 'rains',
    access: 'Surface_Rain',
    report_key: 'RainMeasurement',
    label: 'گزارش اندازهگیری',
    slot: 'گزارشات اندازهگیری بارانسنجی',
    form: rainMeasurement,
    fields: { rain_level: 'ارتفاع باران (میلیمتر)', ...listedPrecipitation },
    order: Object.keys(listedPrecipitation),
  },
  SRV: {
    url: 'visits',
    access: 'Surface_Rain',
    report_key: 'RainVisit',
    label: 'چک لیست بازدید',
    slot: 'چک لیست بازدید بارانسنجی',
    types: [13],
    form: rainVisit,
  },
} satisfies ReportKinds
