import type { PictureTask } from './pictureWorker'
import PictureWorker from './pictureWorker?worker&inline' // without a connection nobody could fetch it

/**
 * Encodes a picture anew, away from the page, which would stand still meanwhile. A worker for each picture gives the
 * memory back at once: a photo takes 50 MB while it is drawn.
 */
export async function redrawPicture(task: PictureTask) {
  const worker = new PictureWorker({ name: 'picture' })
  try {
    return await new Promise<Blob>((resolve, reject) => {
      worker.onmessage = ({ data }) => (data instanceof Blob ? resolve(data) : reject(new Error(data)))
      worker.onerror = ({ message }) => reject(new Error(`The worker for pictures failed: ${message}`))
      worker.postMessage(task, task.stamp ? [task.stamp.image] : [])
    })
  } finally {
    worker.terminate()
  }
}
