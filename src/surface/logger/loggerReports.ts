/*
 * Describes four kinds of logger reports, each tying a form to its address, access right, labels
 * and station types. SHL uses the river form; the others spread one shared weather entry.
 */
import { HydrometryTypes } from '@/core/tables/stations'
import type { ReportKinds } from '@/reports/sent/reportTypes'
import { never } from '@/ui/forms/questions'
import { riverLoggerVisit, weatherLoggerVisit } from './loggerQuestions'

/**
 * With never, logger_type counts as shown in this form, for SRL as well. SEL, SRL and GOL share
 * this url, key and form object, so a change here reaches all three, and what sets them apart is
 * their types.
 */
const weatherLogger = {
  url: 'loggers',
  report_key: 'EvaporationDataLogger',
  form: weatherLoggerVisit(never),
  fields: {
    panel_body: 'بدنه تابلو برق دیتالاگر',
    panel_sealing: 'حفاظت در برابر آب و گردوغبار',
    logger_duct: 'وضعیت سیم کشی برق ورودی',
    logger_cable: 'وضعیت کابل برق ورودی',
    tower_status: 'وضعیت پایه یا دکل سنسورها',
  },
}

export const loggerReports = {
  SHL: {
    url: 'loggers',
    access: 'Surface_Logger',
    report_key: 'HydrometryDataLogger',
    label: 'هیدرومتری',
    slot: 'بازدید دیتالاگر هیدرومتری',
    types: HydrometryTypes,
    form: riverLoggerVisit,
    fields: { panel_sealing: 'حفاظت در برابر آب و گردوغبار' },
  },
  SEL: {
    ...weatherLogger,
    access: 'Surface_Logger',
    label: 'تبخیرسنجی',
    slot: 'بازدید دیتالاگر تبخیرسنجی',
    types: [11],
  },
  SRL: {
    ...weatherLogger,
    access: 'Surface_Logger',
    label: 'بارانسنجی',
    slot: 'بازدید دیتالاگر بارانسنجی',
    types: [13],
  },
  GOL: {
    ...weatherLogger,
    access: 'Ground_Logger',
    label: 'چاه مشاهدهای',
    slot: 'بازدید دیتالاگر چاه مشاهدهای',
    types: [41],
  },
} satisfies ReportKinds
