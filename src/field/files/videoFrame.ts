/** An early picture of a video, as a data address. Only what it needs of the video is loaded. */
export async function videoFrame(src: string) {
  const video = document.createElement('video')
  const event = (name: string) =>
    new Promise((resolve, reject) => {
      video.addEventListener(name, resolve, { once: true })
      video.addEventListener('error', () => reject(video.error), { once: true })
    })

  Object.assign(video, { muted: true, playsInline: true, preload: 'metadata', crossOrigin: 'anonymous', src })
  await event('loadedmetadata')
  video.currentTime = Math.min(1, video.duration / 2)
  await event('seeked')

  const canvas = document.createElement('canvas')
  canvas.width = video.videoWidth
  canvas.height = video.videoHeight
  canvas.getContext('2d')?.drawImage(video, 0, 0)
  return canvas.toDataURL('image/jpeg', 0.85)
}
