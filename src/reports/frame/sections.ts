/*
 * Keeps the heading of each report section in one table: its element id, icon, title and
 * description. The keys are what other code uses to name a section, as leadTo does when it turns
 * an obstacle into a place on the screen.
 */
import type { IconName } from '@/ui/look/iconNames'

/**
 * The table is checked against this shape with satisfies, so its exact keys survive and a misspelt
 * section name elsewhere fails to compile.
 */
interface Section {
  /**
   * The id goes unescaped into a selector such as "#FormSection > header", so it must be a plain
   * CSS identifier and unique on the page.
   */
  SectionID: string
  icons: IconName
  title: string
  description: string
}

/** The sections of every report, as their headings show them. */
export const sections = {
  time: {
    SectionID: 'DateTimeSection',
    icons: 'clock',
    title: 'زمان',
    description: 'تاریخ و ساعت دستگاه شما',
  },
  source: {
    SectionID: 'SearchSourceSection',
    icons: 'clipboard-check',
    title: 'انتخاب ایستگاه یا منبع آبی',
    description: 'ایستگاه یا منبع آبی مورد نظر خود را انتخاب نمایید',
  },
  reminders: {
    SectionID: 'AlarmSection',
    icons: 'bell',
    title: 'یادآوریها',
    description: 'یادآوری بازدیدهای گذشته و ثبت یادآوری جدید',
  },
  form: {
    SectionID: 'FormSection',
    icons: 'list-details',
    title: 'فرم ثبت اطلاعات',
    description: 'مشخصات و اطلاعات را وارد نمایید',
  },
  samples: {
    SectionID: 'SamplesSection',
    icons: 'flask',
    title: 'ثبت نمونه کیفی',
    description: 'اطلاعات نمونه های کیفی برداشت شده را وارد نمایید',
  },
  documents: {
    SectionID: 'DocumentSection',
    icons: 'paperclip',
    title: 'اسناد و تصاویر',
    description: 'اسناد و تصاویر مربوط به منبع',
  },
  map: {
    SectionID: 'MapLocationSection',
    icons: 'map-pin',
    title: 'موقعیت منبع',
    description: 'موقعیت منبع روی نقشه نسبت به شما',
  },
  presence: {
    SectionID: 'CameraSection',
    icons: 'id',
    title: 'اعتبارسنجی حضور در محل',
    description:
      'محتوای کادر پایین را بصورت خوانا روی تابلو نوشته و با کلیک بر روی کادر، از تابلو در محل ایستگاه یا منبع آبی عکس بگیرید',
  },
} as const satisfies Record<string, Section>
