import { h, type Component } from 'vue'

type Loaded = Promise<{ default: Component }>

/** A screen whose record outlives a page that is killed, in the `KeptScreen` that brings it back. */
export const kept = (loadScreen: () => Loaded) => async () => {
  const loadFrame = import('@/reports/openWork/KeptScreen.vue')
  const [{ default: Frame }, { default: Screen }] = await Promise.all([loadFrame, loadScreen()])
  return { render: () => h(Frame, null, { default: () => h(Screen) }) }
}
