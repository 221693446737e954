import type { Section } from './section'

interface Board {
  /** The photo as it is shown, and the file that is made of it. While `isPreparing` there may be neither yet. */
  imageUrl?: string | null
  photo?: File | null
  isPreparing: boolean
  RandomNumber: string
}

/** The photo of a board with a code, which proves that somebody was there. */
export const presenceSection: Section<{ board: Board | null }> = {
  heading: {
    SectionID: 'CameraSection',
    icons: 'id',
    title: 'اعتبارسنجی حضور در محل',
    description:
      'محتوای کادر پایین را بصورت خوانا روی تابلو نوشته و با کلیک بر روی کادر، از تابلو در محل ایستگاه یا منبع آبی عکس بگیرید',
  },
  checks: ({ board }) => [
    {
      flag: 'cover_image',
      isFailing: !board?.imageUrl && !board?.isPreparing,
      error: 'عکس اعتبارسنجی پیوست نشده است',
      message: 'عکس اعتبارسنجی بارگذاری نشده است',
    },
  ],
  isPreparing: ({ board }) => board?.isPreparing ?? false,
  posts: ({ board }) => ({ rnd: board?.RandomNumber, img: board?.photo }),
}
