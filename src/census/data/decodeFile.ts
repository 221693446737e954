import { passwordKey } from '@/core/request/deviceSecret'

const vectorLength = 12

/** A dataset file starts with its vector and ends with a tag, without which nothing of it opens. */
export async function decryptFile(file: ArrayBuffer, password: string) {
  const iv = new Uint8Array(file, 0, Math.min(vectorLength, file.byteLength))
  const key = await passwordKey(password, ['decrypt'])
  const packed = await crypto.subtle.decrypt({ name: 'AES-GCM', iv }, key, new Uint8Array(file, iv.length))
  return new Uint8Array(packed)
}

/** The server may pack as gzip, zlib or bare deflate: the first bytes tell. */
function packingOf([first = 0, second = 0]: Uint8Array): CompressionFormat {
  if (first === 0x1f && second === 0x8b) return 'gzip'
  return (first & 15) === 8 && ((first << 8) | second) % 31 === 0 ? 'deflate' : 'deflate-raw'
}

const portion = 2 ** 16

/** Unpacks a file in pieces: as one text it would need more memory than a phone has. */
export function unpackFile(packed: Uint8Array<ArrayBuffer>): ReadableStream<string> {
  let at = 0
  const pieces = new ReadableStream<BufferSource>({
    pull(controller) {
      if (at >= packed.length) return controller.close()
      controller.enqueue(packed.subarray(at, (at += portion)))
    },
  })
  return pieces.pipeThrough(new DecompressionStream(packingOf(packed))).pipeThrough(new TextDecoderStream())
}
