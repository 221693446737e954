import { watch, type WatchSource } from 'vue'

/** How to close what lies over the screen now, the topmost last. */
const layers: (() => unknown)[] = []

/**
 * For all that covers the screen, as a menu, a dialog or the camera: on a form, a step back closes it in place of the
 * screen. What has to stay open does nothing when it is told to close.
 */
export function useLayer(close: () => unknown, isOpen: WatchSource<boolean> = () => true) {
  watch(
    isOpen,
    (isOpen, _, onCleanup) => {
      if (!isOpen) return
      const layer = () => close()
      layers.push(layer)
      onCleanup(() => layers.splice(layers.indexOf(layer), 1))
    },
    { immediate: true, flush: 'sync' },
  )
}

/** Tells the topmost layer to close. Gives false where nothing lies over the screen. */
export function closeTopLayer() {
  const close = layers.at(-1)
  close?.()
  return Boolean(close)
}
