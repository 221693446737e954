/*
 * Measures in a real browser how long a long list takes to show its first rows, and how long its
 * frames take while it scrolls. Both measurements open the list with a fresh store and router, and
 * clean up after it.
 */
import { createPinia, setActivePinia } from 'pinia'
import { cleanup, render } from 'vitest-browser-vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import { elapsed, figure } from '@/benchmark.testing'
import { routes } from '@/routes'
import '@/ui/styles/index.css'
import RecordList from './RecordList.gallery.vue'

const nextFrame = () => new Promise(requestAnimationFrame)
/**
 * Of 20 times this is index 19, the very slowest; of 200 it is index 190, so nine slower ones
 * don't count.
 */
const slowest = (times: number[]) => times.sort((a, b) => a - b)[Math.floor(times.length * 0.95)] ?? NaN

/** Opens a list of 5,000 records and waits until the first of them are on the screen. */
async function openList() {
  setActivePinia(createPinia())
  const router = createRouter({ history: createMemoryHistory(), routes })
  render(RecordList, { global: { plugins: [router] } })
  while (!document.querySelector('.record')) await nextFrame()
  await nextFrame()
}

async function firstRows() {
  const times: number[] = []
  for (let run = 0; run < 20; run++) {
    times.push(await elapsed(openList))
    // Outside the measured time, and needed before the next run: a `.record` left standing would
    // end its wait at once.
    cleanup()
  }
  return slowest(times)
}

/** The time between two frames while a thumb flings the list. */
async function scrollingFrame() {
  await openList()
  const times: number[] = []
  for (let frame = 0; frame < 200; frame++) {
    window.scrollBy(0, 150)
    times.push(await elapsed(nextFrame))
  }
  // The steps add up to 30,000 pixels; a list that stood still would give good times that mean
  // nothing.
  if (window.scrollY < 20_000) throw new Error('The list did not scroll.')
  cleanup()
  return slowest(times)
}

figure('The first rows of 5,000 records', { reached: firstRows, floor: 300, limit: 1 })
figure('A frame while these records scroll', { reached: scrollingFrame, floor: 50, limit: 1 })
