// Runs before each file of browser tests, since they share a browser: what the file before has left on the device
// (a session, tables, caches) is nobody's business here.
localStorage.clear()
sessionStorage.clear()
await Promise.all((await caches.keys()).map(name => caches.delete(name)))
await Promise.all(
  (await indexedDB.databases()).map(
    ({ name = '' }) =>
      new Promise(resolve => {
        const request = indexedDB.deleteDatabase(name)
        request.onsuccess = request.onerror = request.onblocked = resolve
      }),
  ),
)

export {}
