/*
 * Checks the tiles that describe battery, connection, device and permissions, as plain data
 * without rendering. Each table gives an input with the parts of the tile that depend on it, and
 * many levels and states sit on an edge or fall outside the lookup tables.
 */
import { expect, it } from 'vitest'
import { NotifyStatusTable } from '@/core/notices/notifications'
import { batteryTile, deviceTile, networkTile, noticeTile, positionTile } from './deviceTiles'

// Levels on a bound belong to the step above: 0.05 is no longer 'battery-off', 0.15 no longer red
// and 0.3 no longer brown. The title rounds to tens, so 0.15 reads 20 and 0.04 reads 0.
it.each([
  { batteryLevel: 0.84, title: '%شارژ باتری - 80', icon: 'battery-4', tone: 'tone-green' },
  { batteryLevel: 0.3, title: '%شارژ باتری - 30', icon: 'battery-3', tone: 'tone-green' },
  { batteryLevel: 0.15, title: '%شارژ باتری - 20', icon: 'battery-1', tone: 'tone-brown' },
  { batteryLevel: 0.05, title: '%شارژ باتری - 10', icon: 'battery', tone: 'tone-red' },
  { batteryLevel: 0.04, title: '%شارژ باتری - 0', icon: 'battery-off', tone: 'tone-red' },
])('shows a battery at $batteryLevel', ({ batteryLevel, ...tile }) => {
  expect(batteryTile({ batteryLevel, isCharging: false })).toEqual({ ...tile, text: 'شارژر متصل نیست' })
})

it('shows a battery that is charged, and none that is not known', () => {
  expect(batteryTile({ batteryLevel: 0.5, isCharging: true })).toMatchObject({
    text: '...در حال شارژ',
    icon: 'battery-charging',
  })
  expect(batteryTile({})).toBeUndefined()
})

// Offline wins over the type: 'wifi' without a connection still gets the offline tile.
it.each([
  { isConnected: true, type: 'cellular', text: 'نوع اتصال : دیتای موبایل', icon: 'antenna-bars-5' },
  { isConnected: true, type: 'unknown', text: 'نوع اتصال : نامشخص', icon: 'access-point' },
  { isConnected: false, type: 'wifi', text: 'اتصال اینترنتی خود را بررسی نمایید', icon: 'wifi-off' },
] as const)('shows a line of type $type, connected: $isConnected', ({ isConnected, type, ...tile }) => {
  expect(networkTile(isConnected, type)).toMatchObject(tile)
})

/**
 * Empty strings stand for what the device doesn't tell; each case fills in what it needs.
 */
const unknown = { manufacturer: '', model: '', platform: '', operatingSystem: '', osVersion: '' }
it.each([
  { known: {}, title: 'مدل دستگاه : نامشخص', text: 'نسخه سیستم عامل یافت نشد', icon: 'layout-grid' },
  {
    known: { model: 'Pixel 7', platform: 'android', operatingSystem: 'android' },
    title: 'Pixel 7',
    text: 'android - ',
    icon: 'brand-android',
  },
])('names the device by $known', ({ known, ...tile }) => {
  // An exact match, so it also proves that this tile has no tone.
  expect(deviceTile({ ...unknown, ...known })).toEqual(tile)
})

// 'error' is no key of the table of states and so gets the fallback about the position being
// switched off.
it.each([
  { state: 'denied', text: 'مسدود شده است', tone: 'tone-red' },
  { state: 'prompt-with-rationale', text: 'سوال خواهد شد', tone: 'tone-brown' },
  { state: 'error', text: 'موقعیت مکانی دستگاه روشن نیست', tone: 'tone-red' },
])('shows the permission for the position "$state"', ({ state, ...tile }) => {
  expect(positionTile(state)).toMatchObject(tile)
})

const { Ok, denied } = NotifyStatusTable
// `null` means that there is no status yet. The last case has no description, so its text falls
// back to the code, 44.
it.each([
  { status: null, text: 'برای فعالسازی کلیک کنید', icon: 'bell-exclamation', tone: 'tone-red' },
  { status: Ok, text: 'دریافت اعلانات فعال است', icon: 'bell-ringing', tone: 'tone-green' },
  { status: denied, text: 'دریافت اعلانات مسدود شده است', icon: 'bell-off', tone: 'tone-red' },
  {
    status: NotifyStatusTable['prompt-with-rationale'],
    text: 'کد خطا : 44',
    icon: 'bell-exclamation',
    tone: 'tone-brown',
  },
])('shows notifications with "$text"', ({ status, ...tile }) => {
  // The title is the same for every status and is left unchecked here.
  expect(noticeTile(status)).toMatchObject(tile)
})
