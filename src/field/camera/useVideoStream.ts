import { onBeforeUnmount, onMounted, shallowRef, type Ref } from 'vue'

/**
 * Shows what the camera sees in a video element, for as long as the calling part stands. Gives the track of the
 * picture, once there is one. `onFailure` hears why there is none, or none any more.
 */
export function useVideoStream(
  video: Readonly<Ref<HTMLVideoElement | null>>,
  wanted: MediaTrackConstraints,
  onFailure: (error: unknown) => void,
) {
  const track = shallowRef<MediaStreamTrack>()
  let isClosed = false

  async function startStream() {
    try {
      const stream = await navigator.mediaDevices.getUserMedia({ video: wanted })
      track.value = stream.getVideoTracks()[0]
      track.value?.addEventListener('ended', () => onFailure(new Error('The camera was taken away.')))
      if (isClosed || !video.value) stopStream()
      else video.value.srcObject = stream
    } catch (error) {
      if (!isClosed) onFailure(error)
    }
  }
  const stopStream = () => track.value?.stop()

  onMounted(startStream)
  onBeforeUnmount(() => {
    isClosed = true
    stopStream()
  })
  return track
}
