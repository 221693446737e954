import { Toast } from '@/core/page/toast'
import { useLocationStore } from '@/field/position/locationStore'
import { stampOf, unstamped } from '@/ground/project/stamps'

export const untrusted = 'زمان و یا مکان دستگاه قابل اعتماد نیست'

/** What the fields of a reading tell their dialog. */
interface ReadingForm<Answers> {
  /** Whether all is answered, and anything at all entered by hand. */
  isComplete: boolean
  answers: Answers
}

/** Makes a reading of what stands in a dialog, with its stamp of time and place, unless something speaks against it. */
export function useConfirming(isTrusted: () => boolean) {
  const location = useLocationStore()

  return <Answers extends object>(form: ReadingForm<Answers> | null, former?: object) => {
    if (!form?.isComplete) return Toast.vesk('error', 'اطلاعات ورودی ناقص است')
    if (!isTrusted()) return Toast.vesk('error', untrusted)
    const stamp = stampOf(former ? 'edit' : 'create', location.Location)
    return { ...unstamped, ...former, ...form.answers, ...stamp }
  }
}
