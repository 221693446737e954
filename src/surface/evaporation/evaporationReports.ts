/*
 * Describes the two kinds of evaporation report, the daily measurement and the checklist of a
 * visit, by joining their forms with addresses, access and labels. The forms come from the
 * question modules, and the precipitation labels from a part shared with other surface reports.
 */
import type { ReportKinds } from '@/reports/sent/reportTypes'
import { listedPrecipitation } from '@/surface/precipitation'
import { always } from '@/ui/forms/questions'
import { measurement } from './measurementQuestions'
import { stationVisit } from './visitQuestions'

/**
 * SEM builds its form with the soil thermometers always present, so that all five depths belong to
 * it whatever a station has. Its `order` takes the keys of the shared precipitation labels, so a
 * field added there enters both lists, and it puts temp_max before temp_min, the reverse of the
 * form.
 */
export const evaporationReports = {
  SEM: {
    url: 'evaporations',
    access: 'Surface_Evaporation',
    report_key: 'EvaporationMeasurement',
    label: 'گزارش اندازهگیری',
    slot: 'گزارشات اندازهگیری تبخیرسنجی',
    form: measurement(always),
    fields: {
      ...listedPrecipitation,
      temp_max: 'دمای بیشینه (سانتیگراد)',
      temp_min: 'دمای کمینه (سانتیگراد)',
      temp_wet: 'دمای تر (سانتیگراد)',
      temp_dry: 'دمای خشک (سانتیگراد)',
      temp_soil_5: 'دمای عمق 5 سانتیمتری',
      temp_soil_10: 'دمای عمق 10 سانتیمتری',
      temp_soil_20: 'دمای عمق 20 سانتیمتری',
      temp_soil_50: 'دمای عمق 50 سانتیمتری',
      temp_soil_100: 'دمای عمق 100 سانتیمتری',
    },
    order: [...Object.keys(listedPrecipitation), 'temp_max', 'temp_min'],
  },
  SEV: {
    url: 'visits',
    access: 'Surface_Evaporation',
    report_key: 'EvaporationVisit',
    label: 'چک لیست بازدید',
    slot: 'چک لیست بازدید تبخیرسنجی',
    types: [11],
    form: stationVisit,
    fields: {
      soil_temp_5: 'دماسنج 5 سانتیمتری خاک',
      soil_temp_10: 'دماسنج 10 سانتیمتری خاک',
      soil_temp_20: 'دماسنج 20 سانتیمتری خاک',
      soil_temp_50: 'دماسنج 50 سانتیمتری خاک',
      soil_temp_100: 'دماسنج 100 سانتیمتری خاک',
    },
  },
} satisfies ReportKinds
