/*
 * Drives the forms of a ground water visit in a real browser, partly by tapping and partly by
 * writing into the form data. Before each test a component calls `useVisitForms` and draws
 * `VisitTabs`, then a complete set of answers is filled in, so each test starts with nothing
 * undecided. The tests compare two views of the same answers: `form.FormData`, which holds what
 * was entered, and `sheet.answers`, which holds what counts now. The last test draws the map form
 * and its route link instead.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page } from 'vitest/browser'
import { defineComponent, h, nextTick, shallowRef } from 'vue'
import type { Well } from '@/conservation/register/well'
import { useLocationStore } from '@/field/position/locationStore'
import '@/ui/styles/index.css'
import MapForm from './MapForm.vue'
import { useVisitForms, type VisitForms } from './useVisitForms'
import VisitTabs from './VisitTabs.vue'

/**
 * A shallow ref reacts only when its value is replaced, so the tests assign a whole well or null
 * and never change a property of it.
 */
const well = shallowRef<Well | null>(null)
let forms: VisitForms

/** Answers as they are typed and tapped, one after the other. */
async function answer(tab: 'visit' | 'flow' | 'meter', answers: Record<string, string>) {
  // Waiting a tick after each answer lets the watchers run in between. The order of the names
  // therefore matters: `motor_tag` has to come before `motor_power`, so that 10 counts as typed in
  // that unit.
  for (const [name, value] of Object.entries(answers)) {
    Object.assign(forms[tab].form.FormData, { [name]: value })
    await nextTick()
  }
}

beforeEach(async () => {
  setActivePinia(createPinia())
  well.value = { id: 1201, type: 42, class: '48213' }
  // The forms are created in the setup of a component, so that their watchers belong to it, and
  // are passed out through `forms` for the tests to use.
  const Visit = defineComponent(() => {
    forms = useVisitForms('GroundWater', () => well.value)
    return () => h(VisitTabs, { forms })
  })
  await render(Visit)
  // The state of the well comes first because flow and meter depend on it. Only with the status of
  // the meter is the last steering answer given, and `isUndecided` turns false.
  await answer('visit', { well_status: 'فعال', motor_status: 'روشن' })
  await answer('flow', { measurable_flow: 'بلی', water_flow: '12.5' })
  await answer('meter', { counter: 'دارد', type: 'پویاک', status: 'روشن', display: 'سالم', volume: '1200' })
})

it('keeps the readings of a meter through a second tap, but sends none of a meter at rest', async () => {
  await page.getByRole('tab', { name: 'کنتور هوشمند' }).click()
  const on = page.getByRole('radiogroup', { name: 'وضعیت کنتور' }).getByText('روشن')
  const volume = page.getByLabelText('آب مصرفی کل (مترمکعب)')
  // Tapping the chosen option again takes the answer back. With a known meter and no status the
  // visit is undecided, so the volume is hidden and missing from the sheet, but not emptied.
  await on.click()
  await expect.element(volume).not.toBeInTheDocument()
  expect(forms.sheet.answers.meter.volume).toBe('')
  await on.click()
  await expect.element(volume).toHaveValue('1200')

  // A meter at rest is a decision, unlike the missing answer before, so the volume is emptied in
  // the form data itself. The emptying may come later than the click, hence the poll. Turning the
  // meter on again is still expected to bring 1200 back.
  await page.getByRole('radiogroup', { name: 'وضعیت کنتور' }).getByText('خاموش').click()
  await expect.poll(() => forms.meter.form.FormData.volume).toBe('')
  await on.click()
  await expect.element(volume).toHaveValue('1200')
})

it('keeps all tabs while the well is not picked', async () => {
  // Without a well the visit counts as undecided: the sheet shows empty answers while the form
  // data stay, so they are there again once a well is picked.
  well.value = null
  await nextTick()
  expect(forms.sheet.answers.flow.water_flow).toBe('')
  await expect.element(page.getByText('برای مشاهده و تکمیل این بخش باید منبعی انتخاب کنید')).toBeVisible()
  well.value = { id: 1201, type: 42 }
  await nextTick()
  expect(forms.sheet.answers).toMatchObject({ flow: { water_flow: '12.5' }, meter: { volume: '1200' } })
})

it('turns the power of a motor into the unit of its plate, whatever was chosen in between', async () => {
  // Taking back the status keeps the visit undecided, so nothing that the next answers hide is
  // emptied.
  await answer('meter', { status: '' })
  await answer('visit', { pumping_type: 'افقی', motor_tag: 'اسب بخار', motor_power: '10', owner: 'رضا نوری' })
  // This is no unit of power, so the watcher skips it and still remembers horsepower. The next tag
  // then converts from there: 10 * 0.7457 = 7.457, stored as 7.46.
  await answer('visit', { motor_tag: 'نامشخص' })
  await answer('visit', { motor_tag: 'کیلووات' })
  expect(forms.sheet.answers.visit.motor_power).toBe('7.46')
})

it('leaves with a well what one tap took from its register, also where it is hidden, and nothing else', async () => {
  // Stands for the register entry that the answers below were taken from. The phone number isn't
  // in it and so counts as typed.
  const former = { ...well.value, id: 1201, type: 42, owner: 'رضا نوری', elec_sub: '55021', hp_power: '10' }
  await answer('visit', {
    propulsion: 'برقي',
    electric_sub: '55021',
    owner: 'رضا نوری',
    phone: '09151234567',
  })
  await answer('visit', { pumping_type: 'افقی', motor_tag: 'اسب بخار', motor_power: '10' })
  expect(forms.sheet.answers.visit.electric_sub).toBe('55021')
  // Changes two things before the well is forgotten: the power is converted to 7.46, and
  // `electric_sub` gets hidden. Both must still go with the well.
  await answer('visit', { motor_tag: 'کیلووات', propulsion: 'ديزلي' })
  expect(forms.sheet.answers.visit).toMatchObject({ electric_sub: '', motor_power: '7.46' })

  forms.forgetRegister(former)
  // Shows the electricity question again, since a hidden answer could otherwise come back with it,
  // as the volume does in the first test.
  await answer('visit', { propulsion: 'برقي' })
  const left = { owner: '', electric_sub: '', motor_power: '', phone: '09151234567' }
  expect(forms.sheet.answers.visit).toMatchObject(left)
})

it('hands the crops over as two lists, and begins anew when it is cleared', async () => {
  await answer('visit', {
    consumption_type: '1',
    crop_number: '3',
    plant_1: 'گندم',
    area_1: '2',
    plant_3: 'جو',
  })
  // The second plant was never named and is left out of the list, as are the missing areas.
  expect(forms.sheet.answers.visit).toMatchObject({ plants: '["گندم","جو"]', area: '["2"]' })
  // With two crops the third is hidden, so its plant has to leave the list too.
  await answer('visit', { crop_number: '2' })
  expect(forms.sheet.answers.visit.plants).toBe('["گندم"]')

  forms.clearForms()
  await nextTick()
  expect(
    Object.values(forms.sheet.answers).flatMap(answers => Object.values(answers).filter(Boolean)),
  ).toEqual([])
})

it('lets the route begin at the inspector only once the device has found them', async () => {
  const location = useLocationStore()
  await render(MapForm, { props: { Source: { id: 1201, type: 42, longitude: '59.6', latitude: '36.3' } } })
  const route = page.getByRole('link', { name: 'مسیر یابی' })
  // The pattern wants the destination directly after `api=1`, which rules out an origin. Latitude
  // comes before longitude.
  await expect.element(route).toHaveAttribute('href', expect.stringMatching(/api=1&destination=36.3,59.6$/))
  location.Location = { ...location.Location, longitude: 59.5, latitude: 36.2 }
  location.LocationKey++
  await expect.element(route).toHaveAttribute('href', expect.stringContaining('&origin=36.2,59.5&'))
})
