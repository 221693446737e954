import type { RecordAction } from '@/ui/record/recordAction'

/** What a reviewer decides about a report or a census record, the likely decision first. */
export const reviewActions: readonly RecordAction[] = [
  { action: 'Approved', label: 'تایید گزارش', look: 'is-main tone-green' },
  {
    action: 'Returned',
    label: 'برگشت جهت اصلاح',
    look: 'is-main is-soft tone-brown',
    reason: { ModalId: 'ReturnedReport', titleTxt: 'عدم تایید و برگشت', labelTxt: 'دلیل یا دلایل برگشت' },
  },
  {
    action: 'Deleted',
    label: 'حذف گزارش',
    look: 'is-plain tone-red',
    reason: { ModalId: 'DeletedReport', titleTxt: 'حذف گزارش', labelTxt: 'دلیل یا دلایل حذف گزارش' },
  },
]
