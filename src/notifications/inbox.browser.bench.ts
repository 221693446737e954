/*
 * Measures the time from rendering the inbox to its first row, with 3,000 messages in the local
 * database, beside a bare time for the same table. Session, database and messages are prepared
 * once, before the figure is set up. The fake server has only empty answers, so the rows come from
 * the stored messages.
 */
import { cleanup, render } from 'vitest-browser-vue'
import { router } from '@/appRouter.testing'
import { elapsed, figure } from '@/benchmark.testing'
import { bareTime } from '@/core/database/bareTime.testing'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { useAppStore } from '@/core/page/appStore'
import { startFakeServer } from '@/core/request/fakeServer.testing'
import { useRequestStore } from '@/core/request/requestStore'
import '@/ui/styles/index.css'
import NotificationInbox from './NotificationInbox.vue'

const notices = Array.from({ length: 3000 }, (_, index) => {
  // One hour apart, so no two share a time: index 24 is a day after index 0.
  const created_at = new Date(Date.UTC(2026, 0, 1) + index * 3_600_000).toISOString()
  return {
    id: String(index),
    created_at,
    updated_at: created_at,
    read_at: created_at,
    data: { title: 'پیمان دهقان', body: `گزارش ${index} تایید شد`, icon: '', url: '/reports' },
  }
})

localStorage.setItem('_capuid', 'phone-1')
startFakeServer(() => ({ body: [] }))
useRequestStore().$patch({
  User: { id: 1 },
  Token: '1|secret',
  DeviceSecret: 'AAECAwQFBgcICQoLDA0ODzplMfwRglpRAMIiQWabAz8=', // issued to the device "phone-1"
})
useAppStore().Mounted = true
await useDatabaseStore().createDatabase()
await useDatabaseStore().saveBulk('Notifications', notices)
await bareTime('Notifications', notices)

async function openInbox() {
  render(NotificationInbox, { global: { plugins: [router] } })
  while (!document.querySelector('.notice')) await new Promise(requestAnimationFrame)
}

async function firstRows() {
  const time = await elapsed(openInbox)
  // Outside the measured time, and needed before the next run: a leftover row would end its wait
  // at once.
  cleanup()
  return time
}

figure('The first rows of 3,000 messages', {
  reached: firstRows,
  floor: () => bareTime('Notifications'),
  limit: 1.5,
})
