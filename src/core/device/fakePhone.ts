type Answer = (options?: unknown) => unknown

/**
 * For tests: puts the page into a phone shell whose plugins answer as the test says. It has to stand before
 * the first plugin is used. Returns the calls in their order.
 */
export function startFakePhone(plugins: Record<string, Record<string, Answer>>) {
  const calls: [call: string, options?: unknown][] = []
  const PluginHeaders = Object.entries(plugins).map(([name, methods]) => ({
    name,
    methods: Object.keys(methods).map(method => ({ name: method, rtype: 'promise' })),
  }))

  async function nativePromise(plugin: string, method: string, options?: unknown) {
    calls.push([`${plugin}.${method}`, options])
    return plugins[plugin]?.[method]?.(options)
  }

  Object.assign(window, { androidBridge: {}, Capacitor: { PluginHeaders, nativePromise } })
  return calls
}
