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

/** Counts all records in a database of the device. */
export async function countStoredRows(name: string) {
  const request = indexedDB.open(name)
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

/** Reads from the device what was chosen or typed under a key and not filed yet. Runs in the page, too. */
export async function readStoredDraft(name: string) {
  const request = indexedDB.open('vesk')
  const database = await new Promise<IDBDatabase>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result)
    request.onerror = reject
  })
  const drafts = database.transaction('ReportsDB').objectStore('ReportsDB')
  const keys = drafts.getAllKeys()
  await new Promise(resolve => (keys.onsuccess = resolve))
  const draft = drafts.get(keys.result.find(key => String(key).endsWith(` ${name}`)) ?? '') // after its user's id
  await new Promise(resolve => (draft.onsuccess = resolve))
  database.close()
  return draft.result as unknown
}
