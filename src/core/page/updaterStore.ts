import { defineStore } from 'pinia'
import { ref } from 'vue'

/** Keeps the app in the phone shell up to date. This build looks for no update, so it never offers one. */
export const useUpdaterStore = defineStore('updater', () => {
  const updateAvailable = ref(false)
  const apkUpdateRequired = ref(false)
  const apkUrl = ref('')
  const apkReady = ref(false)
  const apkSize = ref(0)
  const appSize = ref(0)
  const downloadProgress = ref(0)
  const apkDownloading = ref(false)

  /** Whether the check ran. */
  const checkUpdate = async () => false
  const downloadApk = async (): Promise<boolean | 'permission'> => false
  const installDownloadedApk = async (): Promise<boolean | 'permission'> => false
  const downloadAndInstall = async () => false

  return {
    updateAvailable,
    apkUpdateRequired,
    apkUrl,
    apkReady,
    apkSize,
    appSize,
    downloadProgress,
    apkDownloading,
    checkUpdate,
    downloadApk,
    installDownloadedApk,
    downloadAndInstall,
  }
})
