import { storedFileAddress } from '@/core/values/files'
import { readKind } from './toolKinds'
import type { ToolRecord } from './toolRecord'

export const pictureOfKind = (type: unknown) => `/img/tools/${readKind(type)}.png`

/** The photo of a tool, or else the picture of its kind. */
export const pictureOf = ({ img, type }: ToolRecord) => storedFileAddress(img) || pictureOfKind(type)
