/** What the web app's host says of the newest versions. Anything may be missing. */
interface WrittenManifest {
  version?: string
  url?: string
  checksum?: string
  size?: number
  apk?: { url?: string; checksum?: string; size?: number; version?: string }
  minApkVersion?: string
  minWebVersion?: string
}

/** The same, as the store `updater` has it. */
export function valuesOf({
  version = '',
  url = '',
  checksum = '',
  apk,
  minApkVersion = '',
}: WrittenManifest) {
  return {
    newVersion: version,
    remoteUrl: url,
    remoteChecksum: checksum,
    apkUrl: apk?.url ?? '',
    apkChecksum: apk?.checksum ?? '',
    apkSize: apk?.size ?? 0,
    apkVersion: apk?.version ?? '',
    currentMinApkVersion: minApkVersion,
  }
}

/** By the numbers between the points. A version that nobody named is not reached by any. */
export function isLower(version: string, needed = '') {
  if (!version || !needed) return false
  const partsOf = (text: string) => text.split('.').map(part => parseInt(part) || 0)
  const own = partsOf(version)
  const distances = partsOf(needed).map((part, place) => part - (own[place] ?? 0))
  return (distances.find(distance => distance !== 0) ?? 0) > 0
}

export async function fetchManifest(host: string): Promise<WrittenManifest> {
  const response = await fetch(`https://${host}/updates/manifest.json`, { cache: 'no-store' })
  if (!response.ok) throw new Error(`Manifest HTTP ${response.status}`)
  return response.json()
}
