import { cleanup, render } from 'vitest-browser-vue'
import { page } from 'vitest/browser'
import { defineComponent, h, nextTick, ref, type Component } from 'vue'
import { router } from '@/appRouter.testing'
import { elapsed, figure, onSlowPhone, percentile95 } from '@/benchmark.testing'
import { useAppStore } from '@/core/page/appStore'
import { useOpenWorkStore } from '@/core/queue/openWorkStore'
import { startFakeServer } from '@/core/request/fakeServer.testing'
import { provideKeeper, useKeeper } from '@/reports/openWork/useKeeper'
import LongForm from '@/ui/forms/LongForm.gallery.vue'
import '@/ui/styles/index.css'
import ShortReport from './Report.gallery.vue'
import ReportForm from './ReportForm.vue'
import { useReportHost } from './useReportHost'
import { button, takePhoto, openTestReport } from './testReport.testing'

/** Without the types of its properties, which `h` would take ten seconds to compare. */
const Frame: Component = ReportForm

/** As on a device, where every value that is entered is kept. */
const KeptReport = defineComponent(() => {
  useAppStore().Mounted = true
  provideKeeper()(useOpenWorkStore().begin('report'))
  return () => h(LongReport)
})

const LongReport = defineComponent(() => {
  const form = ref<InstanceType<typeof LongForm> | null>(null)
  useKeeper().keepPart('Visit', () => form.value?.draft)
  useReportHost({
    url: '/rains/store',
    tabs: [{ title: 'بازدید', key: 'Visit', form, isNeededBySamples: true }],
  })
  return () => h(Frame, { SourceTypes: [13] }, () => h(LongForm, { ref: form }))
})

async function drawn() {
  await nextTick()
  return document.body.getBoundingClientRect().height
}

/** What the browser does at a key press, and when the user leaves the field. */
const steps = {
  press(input: HTMLInputElement, value: string) {
    input.value = value
    input.dispatchEvent(new Event('input', { bubbles: true }))
    return drawn()
  },
  enter(input: HTMLInputElement) {
    input.dispatchEvent(new Event('change', { bubbles: true }))
    return drawn()
  },
}

/** The 95th percentile of a step in a report of 60 fields, with right and wrong values in turn. */
async function slowest(measured: keyof typeof steps) {
  startFakeServer(() => ({ body: [] }))
  const { container } = await render(KeptReport, { global: { plugins: [router] } })
  const inputs = container.querySelectorAll<HTMLInputElement>('input[inputmode="decimal"]')
  await drawn()

  const times = { press: [] as number[], enter: [] as number[] }
  for (const value of ['12.5', '12345', '3', 'x', '0.25', '-4', '800', '1.234']) {
    for (const input of inputs) {
      times.press.push(await elapsed(() => steps.press(input, value)))
      times.enter.push(await elapsed(() => steps.enter(input)))
    }
  }
  if (container.querySelectorAll('.is-error').length !== inputs.length)
    throw new Error('Nothing was checked.')
  if (!(await useOpenWorkStore().list('report')).length) throw new Error('Nothing was kept.')
  cleanup()
  return percentile95(times[measured])
}

const onPhone = (measured: keyof typeof steps) => () => onSlowPhone(() => slowest(measured))
figure('A key press in a report of 60 fields, slowed', { reached: onPhone('press'), floor: 16, limit: 1 })
figure('A value entered there, all rules checked', { reached: onPhone('enter'), floor: 50, limit: 1 })

const station = { id: 7, type: 13, name: 'اخلمد', lat: 36.6, lng: 58.9 }

/** Nothing in it repeats, so that no store makes it smaller. */
function photo() {
  const blocks = Array.from({ length: 100 }, () => crypto.getRandomValues(new Uint8Array(50_000)))
  return new File(blocks, 'photo.jpg', { type: 'image/jpeg' })
}

/** From the tap on "send" until the post begins: by then the report is safe on the device. */
async function timeToKeep() {
  const Files = Array.from({ length: 5 }, photo)
  const Screen = { render: () => h(ShortReport, { InitData: { Source: station, Files } }) }
  let arrived = 0
  const report = await openTestReport(Screen, station, () => {
    arrived = performance.now()
    return { status: 500 }
  })
  await page.getByLabelText('ارتفاع باران (میلیمتر)').fill('12.5')
  await takePhoto()
  await button('تایید و ثبت نهایی').click()

  const accept = button('تایید و ارسال').element() as HTMLElement
  const tapped = performance.now()
  await onSlowPhone(async () => {
    accept.click()
    while (!arrived) await new Promise(resolve => setTimeout(resolve))
  })
  const [row] = await report.queue()
  if ((row?.Files as File[])[4]?.size !== 5_000_000) throw new Error('The photos were not kept.')
  await report.close()
  return arrived - tapped
}

figure('A report with five photos of 5 MB, kept', { reached: timeToKeep, floor: 1000, limit: 1 })
