/** What the company shows its staff on the home screen. */
interface Slide {
  /** Below "/slider/". */
  picture: string
  /**
   * Drawn as the heading of the slide, by which the test of the slider recognises it.
   */
  title: string
  text: string
  /**
   * May be left out, as in all the slides below.
   */
  link?: string
}

/**
 * Shown in this order, and going back from the first leads to the last. Give these two different
 * titles, or the test of the slider can't tell them apart.
 */
export const slides: Slide[] = [
  {
    picture: '1.jpg',
    title: 'هر قطره، یک عدد',
    text: 'داده‌ای که امروز از رودخانه می‌خوانید، برنامه آب فردا را می‌سازد.',
  },
  {
    picture: '2.jpg',
    title: 'آبی که به هوا می‌رود',
    text: 'تشت تبخیر را هر روز سر ساعت بخوانید.',
  },
  {
    picture: '3.jpg',
    title: 'آب زیر پای ما',
    text: 'چاه‌ها آرام پایین می‌روند؛ اندازه‌گیری منظم آن را زود نشان می‌دهد.',
  },
  {
    picture: '4.jpg',
    title: 'دور از شبکه',
    text: 'گزارش روی دستگاه می‌ماند تا به شبکه برسید.',
  },
  {
    picture: '5.jpg',
    title: 'باران امروز',
    text: 'هر بارش را همان روز ثبت کنید.',
  },
]

interface Notice {
  title: string
  message: string
  /**
   * Optional as well, and unset in both notices below.
   */
  link?: string
}

export const notices: Notice[] = [
  {
    title: 'فرم‌های نظرسنجی سفر',
    message: 'همکاران گرامی، لطفا فرم‌های نظرسنجی سفر را تکمیل نمایید.',
  },
  {
    title: 'گزارش ماموریت',
    message: 'همکاران گرامی، لطفا پس از پایان هر ماموریت، گزارش آن را ثبت نمایید.',
  },
]
