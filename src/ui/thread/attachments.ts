import { extensionOf, fileKindOf, fileKindOfType, type FileKindName } from '@/core/tables/fileKinds'
import type { Tone } from '@/core/tables/tones'

/** The largest file that can go with a message. */
export const largestAttachment = 10 * 2 ** 20

interface Look {
  label: string
  picture: string
  tone?: Tone
}

/** How the kinds of files read and look. An archive adds which one it is; a picture shows itself. */
const looks: Record<FileKindName, Look> = {
  image: { label: 'فایل تصویری', picture: '' },
  video: { label: 'فایل ویدئویی', picture: '/img/64/youtube.png' },
  pdf: { label: 'سند PDF', picture: '/img/64/pdf.png', tone: 'red' },
  archive: { label: 'فایل فشرده', picture: '/img/64/zip.png', tone: 'purple' },
  csv: { label: 'فایل CSV', picture: '/img/64/csv.png', tone: 'green' },
  spreadsheet: { label: 'فایل اکسل', picture: '/img/64/xls.png', tone: 'green' },
  text: { label: 'فایل ورد', picture: '/img/64/word.png', tone: 'blue' },
  slides: { label: 'فایل پاور پوینت', picture: '/img/64/powerpoint.png', tone: 'brown' },
}
const other: Look = { label: 'فایل ضمیمه', picture: '/img/64/file.png' }

/**
 * The attachment of an entry. The server names pictures and videos in `type`; what else it is, its name tells.
 * `label` is what a reply quotes of it, `title` stands on its tile.
 */
export function attachmentOf(file: string, type?: string | null) {
  if (type === 'image' || type === 'video') return { type, title: '', ...looks[type] }

  const kind = fileKindOf(file)
  const extension = extensionOf(file).toUpperCase()
  const look = kind && kind !== 'image' && kind !== 'video' ? looks[kind] : other
  const label = kind === 'archive' ? `${look.label} ${extension}` : look.label
  const title = look === other ? `فایل ${extension}` : label
  return { type: 'document' as const, ...look, label, title }
}

/** The picture that stands for a chosen file; none for a picture, which shows itself. */
export function previewOf(file: File) {
  const kind = fileKindOfType(file.type)
  return kind ? looks[kind].picture : other.picture
}
