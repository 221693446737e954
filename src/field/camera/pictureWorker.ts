import { stampPlace, type StampLayout } from './stampPlace'

/** A picture to be encoded anew, upright, and with a watermark if there is one. */
export interface PictureTask {
  picture: Blob | ImageBitmap
  /** Of the result; where the browser can't write it, the result is a PNG. */
  type: string
  /** 0 to 1. */
  quality: number
  stamp?: { image: ImageBitmap; layout: StampLayout }
}

async function drawPicture({ picture, type, quality, stamp }: PictureTask) {
  const image = await createImageBitmap(picture, { imageOrientation: 'from-image' })
  const canvas = new OffscreenCanvas(image.width, image.height)
  const context = canvas.getContext('2d')
  if (!context) throw new Error(`No memory for a picture of ${image.width} x ${image.height}`)

  context.drawImage(image, 0, 0)
  if (stamp) drawStamp(context, stamp)
  return canvas.convertToBlob({ type, quality })
}

function drawStamp(
  context: OffscreenCanvasRenderingContext2D,
  { image, layout }: NonNullable<PictureTask['stamp']>,
) {
  const { x, y, width, height } = stampPlace(context.canvas, image, layout)
  if (layout.backgroundColor) {
    context.fillStyle = layout.backgroundColor
    context.fillRect(x - 15, y - 10, width + 30, height + 20)
  }
  context.imageSmoothingQuality = 'high'
  context.drawImage(image, x, y, width, height)
}

addEventListener('message', ({ data }: MessageEvent<PictureTask>) => {
  drawPicture(data).then(postMessage, error => postMessage(String(error)))
})
