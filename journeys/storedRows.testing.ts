/** Counts all records that the device holds. Runs in the page, so it can use nothing from outside. */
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
