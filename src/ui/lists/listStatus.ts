import type { CodeTable } from '@/core/tables/codeTable'
import type { IconName } from '@/ui/look/iconNames'

/** What a list hands to its frame in place of the text for an empty list while it waits. */
export const ConnectingText = 'در حال برقراری ارتباط'
export const ProcessingText = 'در حال پردازش، منتظر بمانید'

export const ListStatuses: CodeTable<{ title: string; text: string; icon: IconName }> = {
  [ConnectingText]: {
    title: 'در حال اتصال به سرور',
    text: 'در حال برقراری ارتباط با سرور',
    icon: 'droplet-filled',
  },
  [ProcessingText]: {
    title: 'در حال پردازش اطلاعات',
    text: 'در حال پردازش اطلاعات جهت نمایش',
    icon: 'settings',
  },
}
