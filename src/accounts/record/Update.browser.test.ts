/*
 * Plays a user's form against an office whose record changes meanwhile, and checks what is sent.
 * open() prepares the fake server, the signed-in user and the route, but leaves rendering to
 * show(), so that a test can first change the office's record or cut the connection. Requests to
 * '/update' change the office's record, and every answer carries that record as it is at that
 * time.
 */
import { expect, it } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page } from 'vitest/browser'
import { RouterView } from 'vue-router'
import { fakeUser } from '@/core/account/fakeUser.testing'
import { useNetworkStore } from '@/core/device/networkStore'
import { startFakeServer } from '@/core/request/fakeServer.testing'
import { useRequestStore } from '@/core/request/requestStore'
import type { UserRecord } from '@/core/values/userRecord'
import { routerTo } from '@/ui/record/testScreen.testing'
import '@/ui/styles/index.css'
import Update from './Update.vue'

const stored: UserRecord = {
  ...fakeUser,
  education: 'کارشناسی',
  gender: 'زن',
  access: ['Surface_Rain_C'],
  info: { date_birth: '1986-07-23' },
}
const send = page.getByRole('button', { name: 'بروزرسانی اطلاعات' })
const father = page.getByLabelText('نام پدر')
const phone = page.getByLabelText('شماره تلفن همراه')

/** Opens the form on a device that has `stored`, while the office goes on. */
async function open() {
  // A copy, so that assigning to the office's record leaves the device's `stored` as it was. The
  // two must differ for the tests to tell which one the form shows.
  const office = { record: { ...stored } }
  const sent = startFakeServer(({ path, fields }) => {
    if (path === '/update')
      office.record = { ...office.record, info: { ...stored.info, ...(fields as object) } }
    return { body: { Model: office.record } }
  })
  useRequestStore().$patch({ User: stored, Token: '1|secret' })
  const router = routerTo({ app_user_update: Update })
  await router.push('/user-update')
  const updates = () => sent.filter(({ path }) => path === '/update').map(({ fields }) => fields)
  return { office, updates, show: () => render(RouterView, { global: { plugins: [router] } }) }
}

it('sends what the user has changed, and all else as the office has it by then', async () => {
  const { office, updates, show } = await open()
  office.record.phone = '09151110001'
  await show()
  // The number was changed after the device got its record, so the form must have asked the office
  // first.
  await expect.element(phone).toHaveValue('09151110001')

  const moved = { rule: 'AEIB_E', post: 'کارشناس مطالعات آب‌های زیرزمینی', access: ['Ground_Pump_C'] }
  // From here on the office differs from what the form was filled with. Only the father's name is
  // the user's own change; post, rights, phone and email must go out as the office has them.
  Object.assign(office.record, moved, { phone: '09151110002', email: 'm@example.ir' })
  await father.fill('کریم')
  await send.click()
  await expect.poll(updates).toHaveLength(1)
  expect(updates()[0]).toMatchObject({
    ...{ ...moved, access: '["Ground_Pump_C"]' },
    ...{ father_name: 'کریم', phone: '09151110002', email: 'm@example.ir' },
  })
  // The whole record is sent, not just the changed answer, so a field added to or taken from it
  // changes this number.
  expect(Object.keys(updates()[0] ?? {})).toHaveLength(47)

  // Emptying is a change, too: '' must replace the name that the first update stored.
  await father.fill('')
  await send.click()
  await expect.poll(updates).toHaveLength(2)
  expect(updates()[1]).toMatchObject({ father_name: '', phone: '09151110002' })
})

it('begins without a connection with what the device has', async () => {
  const { show } = await open()
  useNetworkStore().connected = false
  await show()
  await expect.element(phone).toHaveValue(stored.phone)
})
