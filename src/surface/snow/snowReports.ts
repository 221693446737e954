/*
 * Ties each of the two snow forms to its address, access, titles and the labels used for its
 * fields outside the form. The measurement also brings its own component for details, while the
 * visit is bound to station type 15.
 */
import type { ReportKinds } from '@/reports/sent/reportTypes'
import { snowCourse, snowVisit } from './snowQuestions'

export const snowReports = {
  SSM: {
    url: 'snows',
    access: 'Surface_Snow',
    report_key: 'SnowMeasurement',
    label: 'گزارش عملیات برفسنجی',
    slot: 'گزارشات عملیات برف سنجی',
    // The import runs when `details` is called, so the component isn't loaded along with this
    // table.
    details: () => import('./SentSamples.vue'),
    form: snowCourse,
    fields: {
      start_time: 'زمان شروع اندازه گیری',
      stop_time: 'زمان پایان اندازه گیری',
      snow_alignment_height: 'ارتفاع خط تراز برف (متر)',
      current_water_status: 'وضعیت آب های جاری در حوضه',
      snow_altitude: 'ارتفاع ایستگاه (متر)',
    },
    order: ['measurement_direction', 'start_time', 'stop_time', 'near_village'],
  },
  SSV: {
    url: 'visits',
    access: 'Surface_Snow',
    report_key: 'SnowVisit',
    label: 'چک لیست بازدید',
    slot: 'چک لیست بازدید برف سنجی',
    types: [15],
    form: snowVisit,
    fields: { station_levels: 'وضعیت اشل های ایستگاه' },
  },
} satisfies ReportKinds
