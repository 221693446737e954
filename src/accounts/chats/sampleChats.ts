/** What the screens of a future chat show until there is one. */
interface Person {
  name: string
  /** Below "/img/User/". */
  picture: string
  message: string
  /** How many messages are unread. */
  badge?: number
  /**
   * Left out for somebody who is online, as the type has no `false`.
   */
  isOffline?: true
}

export const people: readonly Person[] = [
  { name: 'مریم کاظمی', picture: 'user1.png', message: 'اشل ایستگاه تعویض شد.', badge: 2 },
  { name: 'سعید رحیمی', picture: 'user2.png', message: 'گزارش امروز ثبت شد', isOffline: true },
  { name: 'زهرا موسوی', picture: 'user3.png', message: 'جلسه فردا ساعت ۱۰', badge: 3 },
  { name: 'حمید نجفی', picture: 'user4.png', message: 'ممنون از پیگیری شما', isOffline: true },
  { name: 'لیلا شریفی', picture: 'user5.png', message: 'نتایج آزمایشگاه رسید' },
  { name: 'بهرام یوسفی', picture: 'user6.png', message: 'چاه شماره ۱۲ خشک است' },
  { name: 'شهلا افشار', picture: 'user7.png', message: 'تصاویر را فرستادم', isOffline: true },
  { name: 'پیمان دهقان', picture: 'user8.png', message: 'در مسیر ایستگاه هستم' },
]

/**
 * The type doesn't demand any content: a bubble without text, pictures or a file would still
 * compile. Each entry below has exactly one of the three.
 */
interface Bubble {
  text?: string
  /**
   * Finished text with its half of the day, not a date, so the order of the entries has to carry
   * the order of time.
   */
  time: string
  /**
   * Left out for what the other side has written.
   */
  isMine?: true
  /** The other side has read it. */
  isSeen?: true
  /**
   * Whole paths from the root, unlike `picture` of a person, which is a bare file name.
   */
  pictures?: readonly string[]
  /**
   * The size is text that is ready to show, such as "240KB", not a number of bytes.
   */
  file?: { name: string; size: string }
}

/**
 * Oldest first. The last bubble is an own one without `isSeen`, so the list holds both a read and
 * an unread message.
 */
export const conversation: readonly Bubble[] = [
  { text: 'سلام، اشل ایستگاه سنگ بست را دیدید؟', time: '10:12 ق.ظ' },
  { text: 'سلام، بله. دو متر پایینی شکسته بود.', time: '10:14 ق.ظ', isMine: true, isSeen: true },
  {
    pictures: ['/slider/1.jpg', '/slider/2.jpg', '/slider/3.jpg'],
    time: '10:15 ق.ظ',
    isMine: true,
    isSeen: true,
  },
  { text: 'ممنون. صورتجلسه تعویض را می فرستم.', time: '10:18 ق.ظ' },
  { file: { name: 'صورتجلسه.pdf', size: '240KB' }, time: '10:19 ق.ظ' },
  { text: 'دریافت شد', time: '10:21 ق.ظ', isMine: true },
]
