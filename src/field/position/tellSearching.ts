import { Toast } from '@/core/page/toast'

/** Whoever asks for the position of the device before it has found itself is asked to wait. */
export const tellSearching = () => Toast.vesk('warning', 'در حال جستجوی موقعیت مکانی...')
