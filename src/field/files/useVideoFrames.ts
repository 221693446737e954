import { reactive, watchEffect } from 'vue'
import type { Slide } from './slides'
import { videoFrame } from './videoFrame'

/** Pictures out of the videos among the slides, by address, as they become ready. */
export function useVideoFrames(slides: () => Slide[]) {
  const frames = reactive<Record<string, string>>({})

  watchEffect(() => {
    for (const { type, src } of slides()) if (type === 'video') addFrame(src)
  })
  async function addFrame(src: string) {
    try {
      frames[src] = await videoFrame(src)
    } catch (error) {
      console.warn('خطا در ساخت thumbnail ویدئو:', error)
    }
  }

  return frames
}
