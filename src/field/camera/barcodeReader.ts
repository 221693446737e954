import { BarcodeDetector, prepareZXingModule } from 'barcode-detector/ponyfill'
// The very file that belongs to the detector, served by us: without a connection nobody else would.
import wasm from 'zxing-wasm/reader/zxing_reader.wasm?url'

prepareZXingModule({
  overrides: {
    locateFile: (path: string, folder: string) => (path.endsWith('.wasm') ? wasm : folder + path),
  },
})
const detector = new BarcodeDetector()

/** The text of a barcode in a picture, if there is one. */
export async function readBarcode(picture: ImageBitmapSource) {
  const [barcode] = await detector.detect(picture)
  return barcode?.rawValue
}
