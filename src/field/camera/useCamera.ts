import { computed, nextTick, onScopeDispose, ref, shallowRef } from 'vue'
import { attempt } from '@/core/values/attempt'
import { blobToDataUrl, fileOf, type HeldFile } from '@/core/values/files'
import type { CameraOptions } from './phoneCamera'
import { redrawPicture } from './redrawPicture'
import { stampLayout, type StampLayout } from './stampPlace'
import { useDeviceCamera } from './useDeviceCamera'
import { pictureOfElement } from './watermark'

interface CameraSettings {
  /** Id of the element that goes into the photos as their watermark. */
  element?: string
  /** How the watermark lies in the photo, where that differs from the usual. */
  options?: Partial<StampLayout>
  /** A stored photo to begin with, as a file or else by its address. A file that isn't ready yet is made so. */
  CoverImage?: File | HeldFile | null
  Image?: string | null
  /** Which camera takes it and how; without it the rear one, as well as it can. */
  camera?: Partial<CameraOptions>
  /** How much of a photo its file keeps, 0 to 1. */
  fileQuality?: number
}

/** The one road from a form to a photo taken on site. `onChange` hears the name of each new file, "" for none. */
export function useCamera(settings: CameraSettings, onChange: (fileName: string) => void = () => {}) {
  const { element, options, CoverImage, Image, camera, fileQuality = 0.8 } = settings
  const { takePhoto } = useDeviceCamera()

  const imageUrl = ref<string | null>(null)
  /** The photo, if there is one: first as it is shown, and then as it is sent. */
  const heldFiles = shallowRef<readonly HeldFile[]>([])
  const hold = (file: File, isReady: boolean) => (heldFiles.value = [{ id: 'photo', file, isReady }])
  /** Empty while the file of a new photo is still made; `imageUrl` shows it already. */
  const photo = computed(() => heldFiles.value.find(({ isReady }) => isReady)?.file ?? null)
  /** Whether one was just taken, of which nothing may show yet: it is read, and its watermark drawn. */
  const isNew = ref(false)
  /** From the end of the camera until the file is there or has failed. Whoever sends the photo waits for that. */
  const isPreparing = computed(() => isNew.value || heldFiles.value.some(({ isReady }) => !isReady))
  /** For the watermark, which is drawn right after. */
  const takenAt = ref(Date.now())

  // A photo takes a while to be made ready. One that was replaced or removed meanwhile must not come back.
  let lastPicture = 0
  onScopeDispose(() => lastPicture++)

  async function stamped(picture: Blob) {
    if (!element) return picture
    try {
      const stamp = { image: await pictureOfElement(element), layout: { ...stampLayout, ...options } }
      return await redrawPicture({ picture, type: 'image/jpeg', quality: 0.95, stamp })
    } catch (error) {
      console.error('خطا در آمادهسازی واترمارک:', error)
      return picture
    }
  }

  async function compressed(picture: Blob) {
    const name = Date.now()
    try {
      const file = await redrawPicture({ picture, type: picture.type, quality: fileQuality })
      return new File([file], `${name}.${file.type.replace('image/', '')}`, { type: file.type })
    } catch (error) {
      console.error('خطا در فشردهسازی:', error)
      return new File([picture], `${name}.jpg`, { type: 'image/jpeg' })
    }
  }

  const isTaking = ref(false)
  async function takePicture() {
    if (isTaking.value) return // a second camera would stay on behind the first
    isTaking.value = true
    await attempt('photo', takeAndPrepare)
    isTaking.value = isNew.value = false
  }

  async function takeAndPrepare() {
    const taken = await takePhoto(camera, () => (isNew.value = true))
    if (!taken) return

    const number = ++lastPicture
    takenAt.value = Date.now()
    await nextTick()
    const picture = await stamped(taken)
    if (number === lastPicture) await showAndCompress(new File([picture], 'photo', { type: picture.type }))
  }

  async function showAndCompress(picture: File) {
    const number = ++lastPicture
    hold(picture, false)
    const address = await blobToDataUrl(picture).catch(error => console.error('خطا در خواندن عکس:', error))
    if (number !== lastPicture) return
    if (!address) return DeleteImage() // nothing comes of it, and a form would wait for its file for good
    imageUrl.value = address

    const file = await compressed(picture)
    if (number !== lastPicture) return
    hold(file, true)
    onChange(file.name)
  }

  function DeleteImage() {
    lastPicture++
    isNew.value = false
    imageUrl.value = null
    heldFiles.value = []
    onChange('')
  }

  /** Takes over a photo that has been made ready before. */
  async function readAndPreview(file?: File | null) {
    if (!file) return
    const number = ++lastPicture
    hold(file, true)
    const address = await blobToDataUrl(file)
    if (number === lastPicture) imageUrl.value = address
  }

  const isUnfinished = CoverImage && 'isReady' in CoverImage && !CoverImage.isReady
  if (CoverImage)
    attempt('stored photo', () => (isUnfinished ? showAndCompress : readAndPreview)(fileOf(CoverImage)))
  else if (Image) imageUrl.value = Image

  return {
    imageUrl,
    photo,
    heldFiles,
    takenAt,
    isTaking,
    isPreparing,
    takePicture,
    DeleteImage,
    readAndPreview,
  }
}
