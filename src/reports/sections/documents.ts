import type { Section } from './section'

interface Documents {
  /** The file picker, once it stands. */
  documents: { myFiles: ReadonlyMap<unknown, File>; isPreparing: boolean; hasFailed: boolean } | null
  filesNeeded: number
}

const areMissing = 'مدارک و مستندات پیوستی بارگذاری نشده است'

/** The files that go with the record. */
export const documentsSection: Section<Documents> = {
  heading: {
    SectionID: 'DocumentSection',
    icons: 'paperclip',
    title: 'اسناد و تصاویر',
    description: 'اسناد و تصاویر مربوط به منبع',
  },
  checks: ({ documents, filesNeeded }) => [
    {
      flag: 'files',
      isFailing: !documents?.isPreparing && (documents?.myFiles.size ?? 0) < filesNeeded,
      error: `شما باید حداقل ${filesNeeded} فایل پیوست نمایید`,
      message: areMissing,
    },
    // The record must not leave unnoticed without a file that could not be read.
    { flag: 'files', isFailing: documents?.hasFailed, error: areMissing, message: areMissing },
  ],
  isPreparing: ({ documents }) => documents?.isPreparing ?? false,
  posts: ({ documents }) => ({ Files: [...(documents?.myFiles.values() ?? [])] }),
}
