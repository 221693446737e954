/** How long a server may send nothing, in milliseconds. */
const patience = 25_000

/** Fetches a file that may take long, but fails once nothing has come for a while, in the middle of it too. */
export async function fetchFile<Asked extends RequestInfo>(
  request: Asked,
  options: RequestInit = {},
  fetchIt: (request: Asked, options: RequestInit) => Promise<Response> = fetch,
) {
  const controller = new AbortController()
  let timer: ReturnType<typeof setTimeout> | undefined
  const stop = () => clearTimeout(timer)
  function restart() {
    stop()
    timer = setTimeout(() => controller.abort(new Error('The server fell silent.')), patience)
  }

  options.signal?.throwIfAborted()
  options.signal?.addEventListener('abort', () => controller.abort())
  restart()
  try {
    const response = await fetchIt(request, { ...options, signal: controller.signal })
    if (!response.body) {
      stop()
      return response
    }
    const watch = new TransformStream<Uint8Array, Uint8Array>({
      transform(portion, controller) {
        restart()
        controller.enqueue(portion)
      },
      flush: stop,
    })
    return new Response(response.body.pipeThrough(watch, { signal: controller.signal }), response)
  } catch (error) {
    stop()
    throw error
  }
}
