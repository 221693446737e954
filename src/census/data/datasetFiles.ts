import { VeskCache } from '@/core/page/siteSetting'
import { attempt } from '@/core/values/attempt'
import { fetchFile } from '@/core/values/fetchFile'
import { decryptFile } from './decodeFile'

/** By these a server tells that a file has changed. */
const marks = ['Last-Modified', 'Content-Length']

/** Hears how much of a file has come, from 0 to 1. A server that doesn't tell how long it is leaves that open. */
export type HearShare = (share: number) => void

const openCache = () => caches.open(VeskCache)

async function findKept(url: string) {
  return (await openCache()).match(url, { ignoreVary: true })
}

/** The packed dataset in the file that this device keeps; nothing where there is none. */
export async function openKept(url: string, password: string) {
  const kept = await findKept(url)
  return kept && decryptFile(await kept.arrayBuffer(), password)
}

function countPortions({ headers, body }: Response, hearShare: HearShare) {
  const length = Number(headers.get('Content-Length'))
  if (!length) return new Response(body)
  let come = 0
  const counter = new TransformStream<Uint8Array, Uint8Array>({
    transform(portion, controller) {
      come += portion.length
      hearShare(Math.min(come / length, 1))
      controller.enqueue(portion)
    },
  })
  return new Response(body?.pipeThrough(counter))
}

interface DownloadSettings {
  signal?: AbortSignal
  hearShare?: HearShare
}

/** The packed dataset as the server has it now. Only a file that opens takes the place of the kept one. */
export async function download(
  url: string,
  password: string,
  { signal, hearShare = () => {} }: DownloadSettings = {},
) {
  const response = await fetchFile(url, { cache: 'reload', signal })
  if (!response.ok) throw new Error(`Census file request failed: ${response.status}`)
  const file = await countPortions(response, hearShare).arrayBuffer()
  const packed = await decryptFile(file, password)
  // A full device keeps nothing, but its user gets the sources all the same.
  await attempt('keep a census file', async () =>
    (await openCache()).put(url, new Response(file, { headers: response.headers })),
  )
  return packed
}

/** Only a mark that the kept answer has, too, can have changed. Where there is none, the length of the file tells. */
async function hasChanged(url: string) {
  const kept = await findKept(url)
  const { ok, headers } = await fetch(url, { method: 'HEAD', cache: 'no-store' })
  if (!ok || !kept) return false
  const common = marks.filter(mark => headers.has(mark) && kept.headers.has(mark))
  if (common.length) return common.some(mark => headers.get(mark) !== kept.headers.get(mark))
  const length = headers.get('Content-Length')
  return length !== null && Number(length) !== (await kept.blob()).size
}

/** Brings the kept file up to date for the next time. Without a connection it stays as it is. */
export async function renewKept(url: string, password: string) {
  try {
    if (await hasChanged(url)) await download(url, password)
  } catch (error) {
    console.info('[census] The kept file stays:', error)
  }
}
