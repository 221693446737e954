import { VeskCache } from '@/core/page/siteSetting'
import { attempt } from '@/core/values/attempt'
import { fetchFile } from '@/core/values/fetchFile'
import { decryptFile } from './decodeFile'

/** By these a server tells that a file has changed. */
const marks = ['Last-Modified', 'Content-Length']

const openCache = () => caches.open(VeskCache)

async function findKept(url: string) {
  return (await openCache()).match(url, { ignoreVary: true })
}

/** The packed dataset in the file that this device keeps; nothing where there is none. */
export async function openKept(url: string, password: string) {
  const kept = await findKept(url)
  return kept && decryptFile(await kept.arrayBuffer(), password)
}

/** The packed dataset as the server has it now. Only a file that opens takes the place of the kept one. */
export async function download(url: string, password: string) {
  const response = await fetchFile(url, { cache: 'reload' })
  if (!response.ok) throw new Error(`Census file request failed: ${response.status}`)
  const file = await response.arrayBuffer()
  const packed = await decryptFile(file, password)
  // A full device keeps nothing, but its user gets the sources all the same.
  await attempt('keep a census file', async () =>
    (await openCache()).put(url, new Response(file, { headers: response.headers })),
  )
  return packed
}

async function hasChanged(url: string) {
  const kept = await findKept(url)
  const { ok, headers } = await fetch(url, { method: 'HEAD', cache: 'no-store' })
  return ok && marks.some(mark => headers.has(mark) && headers.get(mark) !== kept?.headers.get(mark))
}

/** Brings the kept file up to date for the next time. Without a connection it stays as it is. */
export async function renewKept(url: string, password: string) {
  try {
    if (await hasChanged(url)) await download(url, password)
  } catch (error) {
    console.info('[census] The kept file stays:', error)
  }
}
