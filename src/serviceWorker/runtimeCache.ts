import { isBuiltFile } from './roads'

/** The files of this build: what is fetched in advance, beside the page. */
export const runtimeCache = BUILD_FILES.map(({ url }) => url)

const revisions = new Map(BUILD_FILES.map(({ url, revision }) => [url, revision]))

/** Whether a stored file is still that of this build: a picture may change and keep its name. */
export async function isOfThisBuild({ url }: Request, stored: Response) {
  const revision = revisions.get(new URL(url).pathname)
  return !revision || isBuiltFile(url) || revision === (await revisionOf(stored.clone()))
}

async function revisionOf(file: Response) {
  const hash = new Uint8Array(await crypto.subtle.digest('SHA-256', await file.arrayBuffer()))
  return Array.from(hash.subarray(0, 16), byte => byte.toString(16).padStart(2, '0')).join('')
}
