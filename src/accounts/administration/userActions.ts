import type { RecordAction } from '@/ui/record/recordAction'
import type { Control } from './authority'

/** What an administrator does to an account, each with the control that shows it. */
export const userActions: readonly (RecordAction & { control: Control })[] = [
  { action: 'Enabled', control: 'EnabledBtn', label: 'فعالسازی کاربر', look: 'is-main tone-green' },
  {
    action: 'NoApproved',
    control: 'ApprovedBtn',
    label: 'عدم تایید',
    look: 'is-soft tone-brown',
    reason: { ModalId: 'NoApprovedUser', titleTxt: 'عدم تایید نقش کاربر', labelTxt: 'دلایل عدم تایید' },
  },
  {
    action: 'DeletePost',
    control: 'DeletePostBtn',
    label: 'حذف دسترسی',
    look: 'is-soft tone-brown',
    reason: {
      ModalId: 'DeletePostUser',
      titleTxt: 'حذف نقش و دسترسی کاربر',
      labelTxt: 'دلایل حذف دسترسی',
      required: false,
    },
  },
  {
    action: 'Disabled',
    control: 'DisabledBtn',
    label: 'غیرفعال کردن',
    look: 'is-plain tone-red',
    reason: {
      ModalId: 'DisabledUser',
      titleTxt: 'غیرفعال کردن حساب کاربری',
      labelTxt: 'دلایل غیرفعال سازی',
    },
  },
]
