/*
 * Tells the lists of sent reports where the curators' readings are found, who may see them and how
 * they are labelled.
 */
import type { ReportKinds } from '@/reports/sent/reportTypes'

/**
 * A function, so that the component is loaded only when it is called for.
 */
const details = () => import('./SentDay.vue')

export const curatorReports = {
  SCE: {
    url: 'evaporation_curators',
    access: 'Clerk_Evaporation',
    report_key: '',
    label: 'تبخیرسنجی',
    slot: 'اندازهگیری متصدیان تبخیرسنجی',
    details,
  },
  SCH: {
    url: 'hydrometry_curators',
    access: 'Clerk_Hydrometry',
    report_key: '',
    label: 'هیدرومتری',
    slot: 'اندازهگیری متصدیان هیدرومتری',
    details,
  },
  SCR: {
    url: 'rain_curators',
    access: 'Clerk_Rain',
    report_key: '',
    label: 'بارانسنجی',
    slot: 'اندازهگیری متصدیان بارانسنجی',
    details,
  },
} satisfies ReportKinds
