/*
 * Drives whole forms in a real browser, from the user's taps and typing to the data, the messages
 * and what the host is told. Forms are made by FormMixins, DataFormMixin or useForm inside a
 * component's setup, drawn by FormFields, and handed out so that a test can compare the page with
 * FormData. Most tests go through the same cycle: an answer changes which fields are shown, hidden
 * fields lose their values, and validity follows. The list of toasts is shared by all tests and
 * emptied before each.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { cleanup, render } from 'vitest-browser-vue'
import { page, userEvent } from 'vitest/browser'
import { defineComponent, h, ref } from 'vue'
import { toasts } from '@/core/page/toast'
import { NumberValid } from '@/core/values/validators'
import '@/ui/styles/index.css'
import TabCard from '@/ui/look/TabCard.vue'
import FormFields from './FormFields.vue'
import { answered, carried, choice, formOf, when } from './questions'
import { DataFormMixin } from './useDataFormMixin'
import { useForm, type Form } from './useForm'
import { FormMixins } from './useFormMixins'

/** Shows a form as its screen does, and hands it out. */
async function show<Data extends object, Made extends Form<Data>>(create: () => Made & Form<Data>) {
  // Assigned in setup, which has run once render resolves, so the cast on return holds. The
  // constant created gives the render function a form that can't be undefined for the type
  // checker.
  let form: Made | undefined
  const Screen = defineComponent(() => {
    const created = (form = create())
    return () => h('div', { class: 'section-body' }, h(FormFields<Data>, { form: created }))
  })
  await render(Screen)
  return form as Made
}

/**
 * Locators search the page anew at each use, so they can be declared before a form exists and
 * still work after a field was redrawn.
 */
const kind = page.getByRole('radiogroup', { name: 'نوع بارش' })
const density = page.getByLabelText('چگالی برف')
const depth = page.getByLabelText('ارتفاع (میلی‌متر)')

beforeEach(() => {
  // Emptied in place, because the tests import this very array. Toasts of an earlier test would
  // otherwise shift toasts[0] and toasts[1].
  toasts.length = 0
})

describe('a plain form', () => {
  // Shared by the forms of this group, so a test that counts calls has to clear it first.
  const emit = vi.fn()
  const showRain = (InitData?: object) =>
    show(() =>
      FormMixins({
        FormData: { kind: '', depth: '', density: '' },
        // Depends on the data, so the answer to kind decides anew whether density is asked for.
        SWV: data => ({
          kind: {
            label: 'نوع بارش',
            type: 'checklist',
            options: ['باران', 'برف'],
            VIf: true,
            required: true,
          },
          depth: {
            label: 'ارتفاع (میلی‌متر)',
            type: 'text',
            inputmode: 'decimal',
            VIf: true,
            required: true,
          },
          density: { label: 'چگالی برف', type: 'text', VIf: data.kind === 'برف', required: true },
        }),
        rules: { depth: { NumberValid: NumberValid(false, 0, 500, 3, 1) } },
        InitData,
        emit,
      }),
    )

  it('asks for the density only after snow, and forgets it with the snow', async () => {
    const form = await showRain()
    await expect.element(density).not.toBeInTheDocument()

    await kind.getByText('برف').click()
    await density.fill('0.2')
    await userEvent.tab()
    expect(form.FormData.density).toBe('0.2')
    expect(form.SWV.density).toMatchObject({ label: 'چگالی برف', VIf: true })

    await kind.getByText('باران').click()
    await expect.element(density).not.toBeInTheDocument()
    // Hiding density blanks its value, while kind and the untouched depth stay as they are.
    expect(form.FormData).toEqual({ kind: 'باران', depth: '', density: '' })
  })

  it('forgets what a record holds for a hidden field', async () => {
    // The density is found in info, but kind rules it out from the start, so the value must be
    // gone before the user does anything.
    const form = await showRain({ kind: 'باران', depth: '12', info: { density: '0.2' } })

    expect(form.FormData).toEqual({ kind: 'باران', depth: '12', density: '' })
  })

  it('leads to its first failing field and tells its host when it is valid', async () => {
    emit.mockClear()
    const form = await showRain()
    const alert = page.getByRole('button', { name: 'فرم کامل نیست' })
    // The host hears at once that the form is not valid, and hears it a single time.
    expect(emit.mock.calls).toEqual([['tab-status', false]])

    await alert.click()
    // Both kind and depth are missing here. The toast names kind, which comes first in the data.
    expect(toasts).toMatchObject([{ title: 'نوع بارش', text: 'ورودی ضروری است' }])

    await kind.getByText('باران').click()
    // With kind answered, depth is the first failure. It is filled, so required passes and the
    // message comes from NumberValid.
    await depth.fill('۵۰۰۰')
    await alert.click()
    expect(toasts[1]).toMatchObject({ title: 'ارتفاع (میلی‌متر)', text: 'عدد ورودی صحیح نمیباشد' })
    await expect.element(depth).toHaveAccessibleDescription('عدد ورودی صحیح نمیباشد')
    // Found by the form's ID plus the field name, the id its control carries. The class arrives
    // some time after the click, hence the polling.
    await expect
      .poll(() => document.getElementById(`${form.ID}depth`)?.className, { timeout: 5000 })
      .toContain('is-flashing')

    // Persian digits with the Persian decimal separator must pass as a number, here 50.5.
    await depth.fill('۵۰٫۵')
    await userEvent.tab()
    await expect.element(alert).not.toBeInTheDocument()
    expect(form.beforeSubmit()).toBe(true)
    expect(emit).toHaveBeenLastCalledWith('tab-status', true)
  })

  it('shows a value that its own code writes in the control where the user enters it', async () => {
    const form = await showRain()
    // Kept to compare identity later: a redrawn input would show '13' as well, but would take the
    // focus from a user who is typing.
    const first = depth.element()
    await depth.fill('12')
    await userEvent.keyboard('{Enter}')

    form.FormData.depth = '13'
    await expect.element(depth).toHaveValue('13')
    expect(depth.element()).toBe(first)
  })
})

it('is begun by an answer of its user, not by what its own code fills in', async () => {
  const form = await show(() => useForm(formOf({ kind: choice('نوع بارش', ['باران', 'برف']), depth: {} })))
  // Writing to FormData directly bypasses the controls, which are what report an answer of the
  // user.
  form.FormData.depth = '12'
  expect(form.isBegun).toBe(false)

  await kind.getByText('باران').click()
  expect(form.isBegun).toBe(true)
  await kind.getByText('باران').click() // takes it back
  // The depth of '12' is still in the data, so this also shows that values filled in by code don't
  // count once the user's own answer is gone.
  expect(form.isBegun).toBe(false)
})

describe('a computed form', () => {
  it('follows its options, and empties nothing before they have arrived', async () => {
    // Undefined stands for options that have not arrived: loading is then true and the definitions
    // see an empty list.
    const wells = ref<string[]>()
    const emit = vi.fn()
    const changed = vi.fn()
    const form = await show(() =>
      DataFormMixin({
        FormData: { well: '', note: '', kept: '' },
        // While the list is empty, well counts as hidden although the record has a value for it.
        // The other two have no VIf, which a computed form treats as hidden too.
        computeSwv: (_, options) => ({
          well: { label: 'چاه', type: 'select', VIf: options.wells.includes('2'), options: options.wells },
          note: { label: 'یادداشت', type: 'text' },
          kept: { label: 'ثابت', type: 'text' },
        }),
        FormOptions: () => ({ wells: wells.value ?? [] }),
        loading: () => !wells.value,
        notResetFields: ['kept'],
        AfterFormDataChanged: changed,
        InitData: { well: 2, note: 'a', kept: 'b' },
        emit,
      }),
    )
    // All three fields are hidden at this point, and only the loading state saves their values.
    // The number 2 is already stored as '2'.
    expect(form.FormData).toEqual({ well: '2', note: 'a', kept: 'b' })
    expect(emit.mock.calls).toEqual([
      ['FormStatusChanged', false],
      ['FormStatusChanged', true],
    ])

    // Ends the loading and brings in '2', so well is shown with its recorded value. Emptying
    // starts now: note is lost, and kept survives because notResetFields names it.
    wells.value = ['1', '2']
    await expect.element(page.getByLabelText('چاه')).toHaveValue('2')
    expect(form.FormData).toEqual({ well: '2', note: '', kept: 'b' })
    expect(changed).toHaveBeenLastCalledWith(form.FormData)
  })
})

it('words a question by the answers before it, and forgets what no longer applies unless that is to be kept', async () => {
  const isDriver = when('post', 'راننده')
  const date = { type: 'date', format: 'YYYY-MM-DD', display: 'jYYYY/jMM/jDD', shownWhen: isDriver } as const
  const form = await show(() =>
    useForm(
      formOf({
        post: { ...choice('سمت', ['راننده', 'کارشناس']), initially: 'راننده' },
        access: carried,
        car: { label: ({ post }) => `ماشین ${post}`, shownWhen: isDriver },
        start: { ...date, label: 'شروع بیمه', until: 'stop', keepsValue: true },
        stop: { ...date, label: 'خاتمه بیمه', keepsValue: true },
      }),
      { InitData: { access: ['A'], car: 1380, start: '2024-05-08', stop: '2025-05-08' } },
    ),
  )
  // The record has no post, so the label can only come from its initial value. The number 1380
  // appears as text.
  await expect.element(page.getByLabelText('ماشین راننده')).toHaveValue('1380')
  // The control shows the Persian calendar while the data keeps the Gregorian text: 2024-05-08 is
  // displayed as 1403/02/19.
  await expect.element(page.getByLabelText('شروع بیمه')).toHaveValue('1403/02/19')
  await expect.element(page.getByLabelText('خاتمه بیمه')).toHaveValue('1404/02/18')
  expect(form.isTabValid).toBe(true)

  await page.getByText('کارشناس').click()
  await expect.element(page.getByLabelText('خاتمه بیمه')).not.toBeInTheDocument()
  // The new post hides car and both dates. The car is blanked, the dates stay through keepsValue,
  // and the carried list is held as JSON text.
  expect(form.FormData).toEqual({
    post: 'کارشناس',
    access: '["A"]',
    car: '',
    start: '2024-05-08',
    stop: '2025-05-08',
  })
  expect(form.isTabValid).toBe(true)
})

it('gives back what a wrong tap has hidden, and what hung on that, until it begins anew', async () => {
  // The questions form a chain: kind shows depth, and an answered depth shows density. One tap on
  // kind can therefore hide two answers.
  const snow = when('kind', 'برف')
  const questions = formOf({
    kind: choice('نوع بارش', ['باران', 'برف']),
    depth: { label: 'ارتفاع (میلی‌متر)', shownWhen: snow },
    density: { label: 'چگالی برف', initially: '0.1', shownWhen: answered('depth') },
  })
  const form = await show(() => useForm(questions))
  // An initial value is not given to a question that isn't asked yet. It appears below, once depth
  // is answered.
  expect(form.FormData.density).toBe('')
  await kind.getByText('برف').click()
  await depth.fill('12')
  await userEvent.tab()
  await expect.element(density).toHaveValue('0.1')
  await density.fill('0.2')
  await userEvent.tab()

  await kind.getByText('باران').click()
  await expect.element(depth).not.toBeInTheDocument()
  // Blanking depth takes away the condition of density, so emptying has to go on until nothing
  // more gets hidden.
  expect(form.FormData).toEqual({ kind: 'باران', depth: '', density: '' })
  expect(form.isTabValid).toBe(true)

  // Read while both answers are hidden and blank in FormData. The draft must carry them
  // separately, or the second form could not give them back.
  const { draft: answers } = form
  cleanup()
  const next = await show(() => useForm(questions, { answers })) // as after its page has died
  expect(next.isBegun).toBe(true)
  await kind.getByText('برف').click()
  // The user's own 0.2 returns, not the initial 0.1 that a newly shown question would get.
  await expect.element(density).toHaveValue('0.2')
  expect(next.FormData).toEqual({ kind: 'برف', depth: '12', density: '0.2' })

  // Hides the answers once more, so that restart has something to forget. Without it, depth would
  // return as '12' at the next tap.
  await kind.getByText('باران').click()
  await expect.element(depth).not.toBeInTheDocument()
  next.restart()
  await kind.getByText('برف').click()
  await expect.element(depth).toHaveValue('')
})

it('needs none of its fields in a tab that was never opened, and leads there to what is missing', async () => {
  const TabNum = ref(0)
  const questions = formOf({
    kind: { ...choice('نوع بارش', ['باران', 'برف']), initially: 'باران' },
    density: { label: 'چگالی برف', shownWhen: when('kind', 'برف') },
  })
  let form: Form<Record<'kind' | 'density', string>> | undefined
  const Screen = defineComponent(() => {
    // Made in the setup of the whole screen, not in the pane, so the form lives and validates
    // before its tab is opened.
    const snow = (form = useForm(questions, { InitData: { density: '0.2' } }))
    const panes = { 0: () => 'نخست', 1: () => h(FormFields<typeof snow.FormData>, { form: snow }) }
    return () => h(TabCard, { Tabs: ['نخست', 'برف'], TabNum: TabNum.value }, panes)
  })
  await render(Screen)
  expect(document.querySelector('.field')).toBeNull()
  // The record's density is dropped because kind starts with the other choice, though no control
  // was ever drawn.
  expect(form?.FormData).toEqual({ kind: 'باران', density: '' })
  expect(form?.isTabValid).toBe(true)

  // Makes density a required question without an answer, in a tab that still has no fields on the
  // page.
  if (form) form.FormData.kind = 'برف'
  TabNum.value = 1
  // Called before Vue has drawn the newly chosen tab, so leading to the field has to wait until
  // its control exists.
  expect(form?.beforeSubmit()).toBe(false)
  await expect.element(density).toBeVisible()
  await expect
    .poll(() => document.getElementById(`${form?.ID}density`)?.className, { timeout: 5000 })
    .toContain('is-flashing')

  await density.fill('0.3')
  await userEvent.tab()
  TabNum.value = 0
  await expect.element(density).not.toBeVisible()
  // Leaving the tab hides the field from view, but its condition still holds, so the answer stays.
  expect(form?.FormData.density).toBe('0.3')
})

it('does not lose a click on a button that an error message moves away', async () => {
  const pressed = vi.fn()
  const Screen = defineComponent(() => {
    const form = FormMixins({
      FormData: { depth: '' },
      SWV: () => ({ depth: { label: 'ارتفاع (میلی‌متر)', type: 'text', VIf: true } }),
      rules: { depth: { NumberValid: NumberValid() } },
    })
    // The button stands below the field, so an error message that appears between them pushes it
    // down.
    return () => [
      h(FormFields<{ depth: string }>, { form }),
      h('button', { onClick: () => pressed(form.v$.$invalid) }, 'ارسال'),
    ]
  })
  await render(Screen)

  await depth.fill('x')
  // Pressing the button takes the focus from the field, which can bring up the message before the
  // release. If the button moved from under the pointer then, the browser would not send it the
  // click.
  await page.getByRole('button', { name: 'ارسال' }).click()

  // The handler reads validity at the moment of the click, so the wrong value must count by then.
  expect(pressed).toHaveBeenCalledExactlyOnceWith(true)
  await expect.element(page.getByText('عدد ورودی صحیح نمیباشد')).toBeVisible()
})

it('refuses names that the data does not have', () => {
  const FormData = { depth: '' }
  // Wrapped in a function that is not called, since no form should really be made outside a
  // component. Each expected error becomes an error itself if the line below it compiles, so the
  // type check fails should a misspelled name be accepted.
  const settings = () => [
    // @ts-expect-error a misspelled field in the definitions
    FormMixins({ FormData, SWV: () => ({ depht: { label: 'ارتفاع' } }) }),
    // @ts-expect-error a misspelled field in the rules
    FormMixins({ FormData, SWV: () => ({}), rules: { depht: {} } }),
    // @ts-expect-error a misspelled field of a computed form
    DataFormMixin({ FormData, computeSwv: () => ({ depht: { label: 'ارتفاع' } }) }),
  ]
  expect(settings).toBeTypeOf('function') // the compiler has the say here
})
