/*
 * Feeds messages to `settingsIn` and expects back just the known settings with a known value:
 * "Install", "on", foreign keys and null all drop out without an error.
 */
import { expect, it } from 'vitest'
import { settingsIn } from './siteSetting'

it.each([
  { message: { MapCached: 'Cached', Reference: 'Referenced' }, settings: { MapCached: 'Cached' } },
  {
    message: { PageCached: 'noCached', BGSynced: 'Synced' },
    settings: { PageCached: 'noCached', BGSynced: 'Synced' },
  },
  { message: { BGSynced: 'Install' }, settings: {} },
  { message: { MapCached: 'on' }, settings: {} },
  { message: { Notification: { id: 1 } }, settings: {} },
  { message: null, settings: {} },
])('takes $settings from $message', ({ message, settings }) => {
  expect(settingsIn(message)).toEqual(settings)
})
