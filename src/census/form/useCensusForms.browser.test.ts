/*
 * Runs `useCensusForms` for a well in a real component and checks which answers go when the chosen
 * wells change. The draft and the choice are shared by both openings of the screen, so the second
 * one starts from what the first left behind.
 */
import { expect, it } from 'vitest'
import { render } from 'vitest-browser-vue'
import { defineComponent, nextTick, reactive } from 'vue'
import { emptyDraft, emptySelection } from '@/census/chosen/draft'
import type { CensusRow } from '@/census/fields/cells'
import { useCensusForms } from './useCensusForms'

const draft = reactive(emptyDraft())
const chosen = reactive(emptySelection())
const own: CensusRow = { type: 'Well', id: 1, license: '4455', l_owner: 'علی کریمی' }
const twin: CensusRow = { type: 'Samab', id: 7, license: '4455', owner: 'علی کریمی' }
const next: CensusRow = { type: 'Well', id: 2, license: '7788', l_owner: 'رضا نوری' }

/**
 * The composable needs a component's setup to run in. The answers returned are the form's own
 * object, so writing to them acts like an entry.
 */
async function open() {
  let answers: Record<string, string> = {}
  const Screen = defineComponent(() => {
    answers = useCensusForms('Well', draft, () => chosen).forms.Info?.FormData ?? {}
    return () => null
  })
  const { unmount } = await render(Screen)
  return { answers, close: unmount }
}

it('leaves with a well what was taken from its register, wherever the well was replaced, and nothing else', async () => {
  Object.assign(chosen, { main: own, other: [twin] })
  const first = await open()
  const typed = { digging: '123', depth: '80' }
  const taken = { license: '4455', l_owner: 'علی کریمی', l_flow: '12' }
  Object.assign(first.answers, typed, taken)
  await nextTick()
  chosen.main = null
  await nextTick()
  expect(first.answers, 'the register of the twin tells the same').toMatchObject({ ...typed, ...taken })

  // The well is replaced while no form stands. The second opening must find this out from the
  // wells kept in the draft.
  await first.close()
  Object.assign(chosen, { main: next, other: [] })
  const second = await open()
  expect(second.answers).toMatchObject({ ...typed, license: '', l_owner: '', l_flow: '' })

  // The owner differs from the register's, so it must outlast the well, while the licence goes
  // with it.
  Object.assign(second.answers, { license: '7788', l_owner: 'مریم احمدی' })
  await nextTick()
  expect(second.answers.l_flow, 'it was that of another licence').toBe('')
  chosen.main = null
  await nextTick()
  expect(second.answers).toMatchObject({ ...typed, license: '', l_owner: 'مریم احمدی' })
})
