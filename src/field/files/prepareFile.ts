import { extensionOf, extensionOfType, fileKindOfType } from '@/core/tables/fileKinds'
import { redrawPicture } from '@/field/camera/redrawPicture'

/**
 * A file ready to be sent or stored: a picture upright and much smaller, anything else as a copy, since the chosen
 * file may be gone when the record leaves. Throws for a file that can't be read.
 */
export async function prepareFile(file: File, name: number) {
  const content = await contentOf(file)
  const keepsName = content.type === file.type && file.name.includes('.') // a redrawn picture may change its type
  const extension = keepsName ? extensionOf(file.name) : extensionOfType(content.type)
  return new File([content], [name, extension].filter(Boolean).join('.'), { type: content.type })
}

async function contentOf(file: File) {
  if (fileKindOfType(file.type) === 'image') {
    try {
      return await redrawPicture({ picture: file, type: file.type, quality: 0.4 })
    } catch (error) {
      console.warn('[attachment] The picture goes as it is:', error)
    }
  }
  return new Blob([await file.arrayBuffer()], { type: file.type })
}
