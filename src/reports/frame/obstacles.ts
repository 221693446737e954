import { scrollAndFlash } from '@/core/page/scrollAndFlash'
import { Toast } from '@/core/page/toast'
import { lookUp, type CodeTable } from '@/core/tables/codeTable'
import { sleep } from '@/core/values/sleep'
import { sections } from './sections'

interface Obstacle {
  message: string
  section: keyof typeof sections
}

/** What the frame says of an obstacle, and the section to which it leads. */
const obstacles: CodeTable<Obstacle> = {
  time_valid: { message: 'اطلاعات مکانی شما معتبر نیست', section: 'time' },
  source: { message: 'منبعی انتخاب نشده است', section: 'source' },
  form: { message: 'هیچ کدام از فرمهای اطلاعاتی کامل نیست', section: 'form' },
  samples: { message: 'نمونه کیفی ثبت نشده است', section: 'samples' },
  files: { message: 'مدارک و مستندات پیوستی بارگذاری نشده است', section: 'documents' },
  cover_image: { message: 'عکس اعتبارسنجی بارگذاری نشده است', section: 'presence' },
  maps: { message: 'بخش نقشه و اطلاعات مکانی کامل نیست', section: 'map' },
}

const foldButton = (id: string) => document.querySelector<HTMLElement>(`#${id} > header [aria-expanded]`)

/** Unfolds a section as its user would, so that what lies in it can be shown. */
function openSection(id: string) {
  const button = foldButton(id)
  if (button?.ariaExpanded === 'false') button.click()
}

/** Lets the keyboard go on from a section, once the closed review has given the focus back. */
async function enterSection(id: string) {
  await sleep(500)
  foldButton(id)?.focus({ preventScroll: true })
}

/** Leads the user to what keeps a report from being sent. An obstacle of the screen's own is the screen's to show. */
export function leadTo(flag: string, showOwn: (flag: string) => void) {
  const obstacle = lookUp(obstacles, flag)
  const { SectionID } = sections[obstacle?.section ?? 'form']
  openSection(SectionID)
  if (!obstacle) return showOwn(flag)

  Toast.vesk('error', obstacle.message)
  scrollAndFlash(SectionID, 70)
  enterSection(SectionID)
}
