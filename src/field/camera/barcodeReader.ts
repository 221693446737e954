import { BarcodeDetector, prepareZXingModule, purgeZXingModule } from 'barcode-detector/ponyfill'
// The very file that belongs to the detector, served by us: without a connection nobody else would.
import wasm from 'zxing-wasm/reader/zxing_reader.wasm?url'

const overrides = {
  locateFile: (path: string, folder: string) => (path.endsWith('.wasm') ? wasm : folder + path),
}

/** Gives what reads the text of a barcode in a picture, if there is one. */
export async function startReader() {
  try {
    await prepareZXingModule({ overrides, fireImmediately: true })
  } catch (error) {
    purgeZXingModule() // it would give the same answer for good
    throw error
  }
  const detector = new BarcodeDetector()
  return async (picture: ImageBitmapSource) => {
    const [barcode] = await detector.detect(picture)
    return barcode?.rawValue
  }
}
