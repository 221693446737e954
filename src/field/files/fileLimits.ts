import { AttachableTypes, fileKindOf } from '@/core/tables/fileKinds'

const MB = 2 ** 20

/** Why a file can't be attached, and what to do about it. */
export interface Refusal {
  reason: string
  advice: string
}

/** Some devices don't know the media type of a file; then its name has to tell. */
const isAttachable = ({ type, name }: File) =>
  type ? AttachableTypes.some(known => known === type) : fileKindOf(name) !== undefined

/** `taken` are the bytes of the files that are attached already. */
export function refusalOf(file: File, taken: number): Refusal | null {
  if (!isAttachable(file))
    return { reason: 'بارگیری این نوع فایل مجاز نیست', advice: 'لطفا فایل مناسب انتخاب کنید.' }
  if (!file.size) return { reason: 'فایل خالی است.', advice: 'لطفا فایل مناسب انتخاب کنید.' }
  if (file.size > 50 * MB)
    return { reason: 'حجم فایل زیاد است', advice: 'حجم فایل ها باید کوچکتر از 50 مگابایت باشد' }
  if (taken + file.size > 100 * MB)
    return { reason: 'حجم مجموع فایل ها زیاد است.', advice: 'حجم مجموع باید کمتر از 100 مگابایت باشد' }
  return null
}
