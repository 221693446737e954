import { FileTransfer } from '@capacitor/file-transfer'
import { Directory, Filesystem } from '@capacitor/filesystem'
import { registerPlugin } from '@capacitor/core'

/** Only for the phone, like this whole module: it is loaded when an update is looked for. */
export { CapacitorUpdater } from '@capgo/capacitor-updater'

interface ApkInstallerPlugin {
  /** Whether the file has this SHA-256 digest. */
  verify(options: { path: string; checksum: string }): Promise<{ matches: boolean }>
  /** Whether the system lets this app install packages. */
  mayInstall(): Promise<{ allowed: boolean }>
  openInstallSettings(): Promise<void>
  install(options: { path: string }): Promise<void>
}
const ApkInstaller = registerPlugin<ApkInstallerPlugin>('ApkInstaller')

const file = { path: 'vesk.apk', directory: Directory.Cache }
const addressOfFile = async () => (await Filesystem.getUri(file)).uri

/** The one package of the app that waits on the phone to be installed. */
export const packageFile = {
  exists: () =>
    Filesystem.stat(file).then(
      () => true,
      () => false,
    ),
  remove: () => Filesystem.deleteFile(file).catch(() => {}),
  matches: async (checksum: string) =>
    (await ApkInstaller.verify({ path: await addressOfFile(), checksum })).matches,
  install: async () => ApkInstaller.install({ path: await addressOfFile() }),

  /** Tells how many per cent have come, where the server says how many there are. */
  async download(url: string, tell: (percent: number) => void) {
    const listener = await FileTransfer.addListener('progress', ({ bytes, contentLength }) => {
      if (contentLength > 0) tell(Math.min(99, Math.round((bytes / contentLength) * 100)))
    })
    try {
      await FileTransfer.downloadFile({ url, path: await addressOfFile(), progress: true })
    } finally {
      await listener.remove()
    }
  },
}

export const mayInstall = async () => (await ApkInstaller.mayInstall()).allowed
export const openInstallSettings = () => ApkInstaller.openInstallSettings()
