import { dataUrlToBlob } from '@/core/values/files'

export interface CameraOptions {
  /** The rear camera looks at the "environment", the front camera at the "user". */
  facing: 'environment' | 'user'
  /** 0 to 100. */
  quality: number
  /** Whether the phone's app lets the user change the photo. */
  isEditable?: boolean
}

/**
 * A photo from the phone's own camera app, which lets the user edit it, unless told otherwise. `onTaken` hears of it while
 * its file has yet to be read.
 */
export async function takePhoneAppPhoto(
  { facing, quality, isEditable = true }: CameraOptions,
  onTaken: () => void,
) {
  const { Camera, CameraDirection, Filesystem } = await import('@/core/device/plugins')
  const { uri = '', metadata } = await Camera.takePhoto({
    quality,
    cameraDirection: facing === 'user' ? CameraDirection.Front : CameraDirection.Rear,
    editable: isEditable ? 'in-app' : 'no',
    saveToGallery: false,
    includeMetadata: true,
  })
  onTaken()
  const { data } = await Filesystem.readFile({ path: uri })
  const format = metadata?.format.replace('jpg', 'jpeg') ?? 'jpeg'
  return dataUrlToBlob(`data:image/${format};base64,${data}`)
}
