// They run in the page, so they can use nothing from outside.

/** Whether the unsent work on the device holds this text. */
export async function holdsUnsent(text: string) {
  const request = indexedDB.open('APP_DATABASE')
  await new Promise((resolve, reject) => Object.assign(request, { onsuccess: resolve, onerror: reject }))
  const database = request.result
  const rows = database.transaction('SyncTable').objectStore('SyncTable').getAll()
  await new Promise(resolve => (rows.onsuccess = resolve))
  database.close()
  return JSON.stringify(rows.result).replaceAll('\\', '').includes(text)
}

/** Counts all records that the device holds. */
export async function countStoredRows() {
  const request = indexedDB.open('APP_DATABASE')
  const database = await new Promise<IDBDatabase>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result)
    request.onerror = reject
  })
  const counts = [...database.objectStoreNames].map(name => {
    const count = database.transaction(name).objectStore(name).count()
    return new Promise<number>(resolve => (count.onsuccess = () => resolve(count.result)))
  })
  const rows = (await Promise.all(counts)).reduce((sum, count) => sum + count, 0)
  database.close()
  return rows
}
