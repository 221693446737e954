/*
 * Drives the updater store through checks, downloads and installations, with the phone's plugins
 * and `fetch` replaced. The fake file system, download and installer share the one object `phone`,
 * so a download changes what a later verification finds. Two tests hold a form open to see that
 * neither an installer nor a new bundle interrupts it.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { startFakePhone } from '@/core/device/fakePhone.testing'
import { useDeviceStore } from '@/core/device/deviceStore'
import { loadPage } from '@/core/page/loadPage.testing'
import { useAppStore } from './appStore'
import { useUpdaterStore } from './updaterStore'

/** What lies on the phone: the digest of the package, and whether the app may install it. */
const phone = { digest: '', served: 'good', allowed: true, bundle: 'builtin' }
const calls = startFakePhone({
  App: { getInfo: () => ({ version: '1.9.0' }), addListener: () => 'a listener' },
  Filesystem: {
    getUri: () => ({ uri: 'file:///cache/vesk.apk' }),
    // An empty digest stands for no file: `stat` then fails, as it does after `deleteFile`.
    stat: () => (phone.digest ? {} : Promise.reject(new Error('no file'))),
    deleteFile: () => void (phone.digest = ''),
  },
  FileTransfer: {
    addListener: () => 'a listener',
    removeListener: () => {},
    // The file gets the digest that the test has chosen to serve, whatever checksum the manifest
    // names.
    downloadFile: () => void (phone.digest = phone.served),
  },
  ApkInstaller: {
    verify: given => ({ matches: (given as { checksum: string }).checksum === phone.digest }),
    mayInstall: () => ({ allowed: phone.allowed }),
    openInstallSettings: () => {},
    install: () => {},
  },
  CapacitorUpdater: {
    current: () => ({ bundle: { version: phone.bundle }, native: '1.9.0' }),
    addListener: () => 'a listener',
    removeListener: () => {},
    download: () => ({ id: 'b7' }),
    set: () => {},
  },
})
const called = (name: string) => calls.filter(([call]) => call === name).length

// Several cases fail on purpose, and the store logs each failure.
vi.spyOn(console, 'error').mockImplementation(() => {})
const fetch = vi.spyOn(globalThis, 'fetch')
const apk = { url: 'https://app.vesk.example/vesk.apk', checksum: 'good', size: 9 }

beforeEach(() => {
  // Shortens the array itself, because the fake phone keeps adding to it.
  calls.length = 0
  Object.assign(phone, { digest: '', served: 'good', allowed: true, bundle: 'builtin' })
  loadPage()
  useDeviceStore().isNative = true
})
function check(manifest: object, status = 200) {
  fetch.mockResolvedValue(new Response(JSON.stringify(manifest), { status }))
  return useUpdaterStore().checkUpdate()
}

// The numbers between the points decide: 1.10.0 is above the installed 1.9.0 since 10 exceeds 9,
// though as text it would come first. A "builtin" bundle counts as the native 1.9.0, which is
// below 1.9.1 but not below 1.2.
it.each([
  { manifest: { minApkVersion: '1.10.0', apk }, apkUpdateRequired: true, updateAvailable: false },
  {
    manifest: { minApkVersion: '1.9.0', version: '1.9.0' },
    apkUpdateRequired: false,
    updateAvailable: false,
  },
  { manifest: { version: '1.9.1', minWebVersion: '1.2' }, apkUpdateRequired: false, updateAvailable: true },
  { manifest: {}, bundle: '1.9.3', apkUpdateRequired: false, updateAvailable: false },
])('offers what $manifest asks for', async ({ manifest, bundle = 'builtin', ...offer }) => {
  phone.bundle = bundle
  expect(await check(manifest)).toBe(true)
  expect(useUpdaterStore()).toMatchObject(offer)
})

it('offers nothing without a manifest, nor in a browser', async () => {
  // The 404 makes `fetchManifest` throw, which the check turns into false. In a browser it ends
  // before it fetches anything.
  expect(await check({ version: '9' }, 404)).toBe(false)
  useDeviceStore().isNative = false
  expect(await check({ version: '9' })).toBe(false)
  expect(useUpdaterStore().updateAvailable).toBe(false)
})

it('installs a package only if it is the right one, and once no form is open', async () => {
  await check({ minApkVersion: '2', apk })
  const updater = useUpdaterStore()
  phone.served = 'bad'
  expect(await updater.downloadApk()).toBe(false)
  // The wrong package was deleted after its verification, hence the empty digest.
  expect([updater.message, phone.digest]).toEqual(['اعتبار بسته تأیید نشد', ''])

  phone.served = 'good'
  phone.allowed = false
  // The package is right this time and stays on the phone, but the installation stops at the
  // missing permission. That leaves the store waiting for the return to the app.
  expect(await updater.downloadApk()).toBe('permission')
  expect(called('ApkInstaller.openInstallSettings')).toBe(1)

  phone.allowed = true
  useAppStore().OpenForms = 1
  const resumed = updater.handleAppResume()
  await vi.waitFor(() => expect(updater.isHeldByForm).toBe(true))
  // Both taps join the installation that the return to the app began, and which now waits for the
  // form.
  const taps = [updater.installDownloadedApk(), updater.installDownloadedApk()]
  // Time enough for an installer that did not wait to show up in the calls.
  await new Promise(resolve => setTimeout(resolve, 50))
  expect(called('ApkInstaller.install')).toBe(0)
  useAppStore().OpenForms = 0
  await Promise.all([resumed, ...taps])
  // Three requests, one installer.
  expect([called('ApkInstaller.install'), updater.isHeldByForm]).toEqual([1, false])
})

it('changes to a new bundle once no form is open', async () => {
  await check({ version: '2', url: 'https://app.vesk.example/2.zip', checksum: 'c' })
  useAppStore().OpenForms = 1
  const installed = useUpdaterStore().downloadAndInstall()
  // The store sets 100 only once the download has ended, right before it waits for open forms;
  // progress reports stop at 99. So from here on only the form holds the bundle back.
  await vi.waitFor(() => expect(useUpdaterStore().downloadProgress).toBe(100))
  expect(called('CapacitorUpdater.set')).toBe(0)

  useAppStore().OpenForms = 0
  expect(await installed).toBe(true)
  expect(calls).toContainEqual(['CapacitorUpdater.set', { id: 'b7' }])
})
