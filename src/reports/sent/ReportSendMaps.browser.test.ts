/*
 * Checks where a sent report's map puts its marks: one place in the middle, two places at equal
 * distances from it. Positions are measured on the drawn page, so the tests poll until the map has
 * settled.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page } from 'vitest/browser'
import '@/ui/styles/index.css'
import ReportSendMaps from './ReportSendMaps.vue'

const map = page.getByRole('region', { name: 'نقشه' })
const source = { lat: 36.3, lng: 59.6 }

/** Where the marks stand, in pixels from the middle of the map. */
async function marks() {
  await expect.element(map, { timeout: 10_000 }).toBeVisible()
  const box = map.element().getBoundingClientRect()
  return [...document.querySelectorAll('.place-mark')].map(mark => {
    // The tip of a mark is the middle of its lower edge, so that point is measured.
    const { x, width, bottom } = mark.getBoundingClientRect()
    return [Math.round(x + width / 2 - box.x - box.width / 2), Math.round(bottom - box.y - box.height / 2)]
  })
}

beforeEach(() => setActivePinia(createPinia()))

it('has a single place in the middle of the map', async () => {
  await render(ReportSendMaps, { props: { Report: { source } } })
  await expect.poll(marks).toEqual([[0, 0]])
})

it('frames two places, and frames them anew when the report has moved', async () => {
  const { rerender } = await render(ReportSendMaps, { props: { Report: { source, lat: 36.3, lng: 59.7 } } })
  // Each mark stands 80 pixels inside its edge: in a frame 400 wide, 120 from the middle.
  const side = Math.round((document.querySelector('.map-frame')?.clientWidth ?? 0) / 2 - 80)
  await expect.poll(marks).toEqual([
    [-side, 0],
    [side, 0],
  ])

  // The report moves from east of the source to west of it, so the marks change sides.
  await rerender({ Report: { source, lat: 36.3, lng: 59.5 } })
  await expect.poll(marks).toEqual([
    [side, 0],
    [-side, 0],
  ])
})
