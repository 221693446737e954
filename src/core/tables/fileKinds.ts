interface FileKind {
  extensions: readonly string[]
  /** The media types that can be attached. */
  types: readonly string[]
}

const office = 'application/vnd.openxmlformats-officedocument'

export const FileKinds = {
  image: {
    extensions: ['png', 'jpg', 'jpeg', 'bmp', 'jfif', 'pjpeg', 'pjp'],
    types: ['image/png', 'image/jpeg', 'image/bmp'],
  },
  video: { extensions: ['mp4', 'mpeg', 'avi'], types: ['video/x-msvideo', 'video/mp4', 'video/mpeg'] },
  pdf: { extensions: ['pdf'], types: ['application/pdf'] },
  archive: {
    extensions: ['zip', 'rar'],
    types: ['application/zip', 'application/x-zip-compressed', 'multipart/x-zip', 'application/vnd.rar'],
  },
  csv: { extensions: ['csv'], types: ['text/csv'] },
  spreadsheet: {
    extensions: ['xlsx', 'xls'],
    types: ['application/vnd.ms-excel', `${office}.spreadsheetml.sheet`],
  },
  text: { extensions: ['doc', 'docx'], types: ['application/msword', `${office}.wordprocessingml.document`] },
  slides: {
    extensions: ['ppt', 'pptx'],
    types: ['application/vnd.ms-powerpoint', `${office}.presentationml.presentation`],
  },
} as const satisfies Record<string, FileKind>

export type FileKindName = keyof typeof FileKinds

const kinds = Object.entries<FileKind>(FileKinds) as [FileKindName, FileKind][]

/** What can be attached to a record or a message. */
export const AttachableTypes = kinds.flatMap(([, { types }]) => types)

/** What follows the last point of a name, in small letters. */
export function extensionOf(name: string) {
  return name.slice(name.lastIndexOf('.') + 1).toLowerCase()
}

export function fileKindOf(name: string) {
  return kinds.find(([, { extensions }]) => extensions.includes(extensionOf(name)))?.[0]
}

export function fileKindOfType(type: string) {
  return kinds.find(([, { types }]) => types.includes(type))?.[0]
}
