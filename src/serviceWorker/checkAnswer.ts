/** Status 0 is an answer of another site: it can be shown, but not looked into. */
export const isAcceptable = ({ ok, status }: Response) => ok || status === 0

const isWebPage = ({ headers }: Response) => headers.get('Content-Type')?.startsWith('text/html')

/**
 * Gives a file as it may be kept, or throws. A hotel, a phone network without credit or a server in the middle
 * of an update answers a web page, whatever was asked for: once kept, it would break the app for good.
 */
export async function checkFile(response: Response) {
  if (isWebPage(response)) throw new Error(`A web page came for ${response.url}`)
  await response.clone().blob() // fails where the line breaks halfway
  return response
}

/** The files of its build that the app's page names; none for any other answer. */
export async function filesOfPage(response: Response) {
  const html = isWebPage(response) ? await response.text() : ''
  return html.match(/\/assets\/[\w.-]+/g) ?? []
}

/** Gives the app's page as it may be kept beside the files of a build, or throws when it needs others. */
export async function checkPage(response: Response, buildFiles: string[]) {
  const files = await filesOfPage(response.clone())
  const fits = files.length > 0 && files.every(file => buildFiles.includes(file))
  if (!fits) throw new Error('The page is not of this build.')
  return new Response(await response.text(), { headers: response.headers }) // the browser refuses a redirected one later
}
