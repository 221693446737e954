import { extensionOf, fileKindOf, type FileKindName } from '@/core/tables/fileKinds'
import { storedFileAddress } from '@/core/values/files'

/** A document of a record as the slider shows it. */
export interface Slide {
  /** What a download is called. */
  name: string
  src: string
  /** The picture on the slide. */
  bg: string
  type: 'image' | 'video' | 'document'
  extension: string
}

/** What stands for a file that is no picture itself. */
export const fileIcons: Record<Exclude<FileKindName, 'image'>, string> = {
  video: '/img/doc_type/video.png',
  archive: '/img/doc_type/zip.png',
  csv: '/img/doc_type/xls.png',
  spreadsheet: '/img/doc_type/xls.png',
  text: '/img/doc_type/doc.png',
  slides: '/img/doc_type/ppt.png',
  pdf: '/img/doc_type/pdf.png',
}

function slideOf(name: string, src: string): Slide {
  const kind = fileKindOf(name)
  return {
    name,
    src,
    bg: kind && kind !== 'image' ? fileIcons[kind] : src,
    type: kind === 'image' || kind === 'video' ? kind : 'document',
    extension: extensionOf(name),
  }
}

/** The slides of stored paths and of files on this device. What is neither, or lies elsewhere, has none. */
export function slidesOf(documents: unknown, addressOf: (file: File) => string): Slide[] {
  if (!Array.isArray(documents)) return []
  return documents.flatMap((document: unknown) => {
    if (document instanceof File) return slideOf(document.name, addressOf(document))
    const address = typeof document === 'string' && storedFileAddress(document)
    return address ? slideOf(document.replace(/^.*\//, ''), address) : []
  })
}
