import { createApp, onScopeDispose } from 'vue'
import { useDeviceStore } from '@/core/device/deviceStore'
import { useAppStore } from '@/core/page/appStore'
import { lazyPart } from '@/core/page/lazyPart'
import { Toast } from '@/core/page/toast'
import { takePhoneAppPhoto, type CameraOptions } from './phoneCamera'
import { cameraProblemText, isPhotoCancelled } from './problems'

const view = lazyPart(() => import('./CameraView.vue'))
view.preparePart()

/** The camera of this device: the phone's own app, or in a browser a view over the page that closes with its screen. */
export function useDeviceCamera() {
  const app = useAppStore()
  const device = useDeviceStore()

  let finish: (photo: Blob | null) => void = () => {}
  onScopeDispose(() => finish(null))

  async function takeBrowserPhoto({ facing, quality }: CameraOptions, onTaken: () => void) {
    const photo = new Promise<Blob | null>(resolve => (finish = resolve))
    const part = await view.openPart()
    if (!part) return null
    const camera = createApp(part.default, { facing, quality, onHandOver: finish })
    const place = document.body.appendChild(document.createElement('div'))
    camera.mount(place)

    if (await photo) onTaken()
    camera.unmount()
    place.remove()
    return photo
  }

  /**
   * The photo that the user took, or null. When the camera is why there is none, the user has been told so. `onTaken` hears
   * of a photo at the end of the camera, which may be a while before it is there.
   */
  async function takePhoto(options: Partial<CameraOptions> = {}, onTaken = () => {}) {
    const wanted: CameraOptions = { facing: 'environment', quality: 100, ...options }
    app.ActiveCamera = true
    try {
      return await (device.isNative ? takePhoneAppPhoto : takeBrowserPhoto)(wanted, onTaken)
    } catch (error) {
      if (isPhotoCancelled(error)) return null
      console.error('خطا در گرفتن عکس:', error)
      Toast.vesk('error', cameraProblemText(error))
      return null
    } finally {
      app.ActiveCamera = false
    }
  }

  return { takePhoto }
}
