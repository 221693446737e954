import { lookUp, type CodeTable } from './codeTable'

interface FileKind {
  extensions: readonly string[]
  /** The media types that can be attached, with the usual extension of each. */
  types: CodeTable
}

const office = 'application/vnd.openxmlformats-officedocument'

export const FileKinds = {
  image: {
    extensions: ['png', 'jpg', 'jpeg', 'bmp', 'jfif', 'pjpeg', 'pjp'],
    types: { 'image/png': 'png', 'image/jpeg': 'jpeg', 'image/bmp': 'bmp' },
  },
  video: {
    extensions: ['mp4', 'mpeg', 'avi'],
    types: { 'video/x-msvideo': 'avi', 'video/mp4': 'mp4', 'video/mpeg': 'mpeg' },
  },
  pdf: { extensions: ['pdf'], types: { 'application/pdf': 'pdf' } },
  archive: {
    extensions: ['zip', 'rar'],
    types: {
      'application/zip': 'zip',
      'application/x-zip-compressed': 'zip',
      'multipart/x-zip': 'zip',
      'application/vnd.rar': 'rar',
    },
  },
  csv: { extensions: ['csv'], types: { 'text/csv': 'csv' } },
  spreadsheet: {
    extensions: ['xlsx', 'xls'],
    types: { 'application/vnd.ms-excel': 'xls', [`${office}.spreadsheetml.sheet`]: 'xlsx' },
  },
  text: {
    extensions: ['doc', 'docx'],
    types: { 'application/msword': 'doc', [`${office}.wordprocessingml.document`]: 'docx' },
  },
  slides: {
    extensions: ['ppt', 'pptx'],
    types: { 'application/vnd.ms-powerpoint': 'ppt', [`${office}.presentationml.presentation`]: 'pptx' },
  },
} as const satisfies Record<string, FileKind>

export type FileKindName = keyof typeof FileKinds

const kinds = Object.entries<FileKind>(FileKinds) as [FileKindName, FileKind][]

/** What can be attached to a record or a message. */
export const AttachableTypes = kinds.flatMap(([, { types }]) => Object.keys(types))

/** What follows the last point of a name, in small letters. */
export function extensionOf(name: string) {
  return name.slice(name.lastIndexOf('.') + 1).toLowerCase()
}

/** The usual extension of a media type that can be attached; no text for another one. */
export const extensionOfType = (type: string) =>
  kinds.map(([, { types }]) => lookUp(types, type)).find(Boolean) ?? ''

export function fileKindOf(name: string) {
  return kinds.find(([, { extensions }]) => extensions.includes(extensionOf(name)))?.[0]
}

export function fileKindOfType(type: string) {
  return kinds.find(([, { types }]) => lookUp(types, type))?.[0]
}
