import type { ReportKinds } from '@/reports/sent/reportTypes'

export const curatorReports = {
  SCE: {
    url: 'evaporation_curators',
    access: 'Clerk_Evaporation',
    report_key: '',
    label: 'تبخیرسنجی',
    slot: 'اندازهگیری متصدیان تبخیرسنجی',
  },
  SCH: {
    url: 'hydrometry_curators',
    access: 'Clerk_Hydrometry',
    report_key: '',
    label: 'هیدرومتری',
    slot: 'اندازهگیری متصدیان هیدرومتری',
  },
  SCR: {
    url: 'rain_curators',
    access: 'Clerk_Rain',
    report_key: '',
    label: 'بارانسنجی',
    slot: 'اندازهگیری متصدیان بارانسنجی',
  },
} satisfies ReportKinds
