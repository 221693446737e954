/*
 * Renders the field in a real browser and checks what it tells its parent: the text through the
 * model, the chosen id through onChangeID and the post through onChangeRule. The tests go through
 * show(), which mounts the field with the shared users and spies and hands back the ref that holds
 * its text. Both spies live as long as the module, so they are cleared before each test.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page, userEvent } from 'vitest/browser'
import { h, ref } from 'vue'
import { fakeUser } from '@/core/account/fakeUser.testing'
import { loadPage } from '@/core/page/loadPage.testing'
import '@/ui/styles/index.css'
import UserSelect from './UserSelect.vue'

const post = 'کارشناس'
/**
 * Ids 1 and 3 share name and post, so just id and rule tell them apart.
 */
const users = [
  { ...fakeUser, id: 1, first_name: 'علی', last_name: 'کاظمی', post, rule: 'AEIA_E' },
  { ...fakeUser, id: 2, first_name: 'مریم', last_name: 'یوسفی', post, rule: 'AEIB_E' },
  { ...fakeUser, id: 3, first_name: 'علی', last_name: 'کاظمی', post, rule: 'AEID_E' },
  { ...fakeUser, id: 4, first_name: 'سعید', last_name: 'راد', post, rule: 'AEIC_E' },
]
const onChangeID = vi.fn()
const onChangeRule = vi.fn()

const field = page.getByRole('combobox', { name: 'گیرنده' })
const options = page.getByRole('option')
const mark = page.getByRole('img', { name: 'انتخاب شده' })

async function show(props: object = {}) {
  // The render function reads this ref, so a text that the field emits comes back to it as with
  // v-model.
  const name = ref('')
  await render(() =>
    h(UserSelect, {
      modelValue: name.value,
      'onUpdate:modelValue': (next: string) => (name.value = next),
      EData: { label: 'گیرنده' },
      Users: users,
      onChangeID,
      onChangeRule,
      ...props,
    }),
  )
  return name
}

beforeEach(() => {
  vi.clearAllMocks()
  loadPage()
})

it('names a colleague from the list, and keeps twins apart', async () => {
  const name = await show()
  expect(onChangeID).toHaveBeenCalledExactlyOnceWith('')
  await field.fill('كاظمي') // as an Arabic keyboard writes it
  await expect.element(options.nth(1)).toBeVisible()
  // Two names match, ids 1 and 3 in this order, so index 1 must give id 3 and the rule AEID_E.
  await options.nth(1).click()

  expect(name.value).toBe('علی کاظمی - کارشناس')
  expect(onChangeRule).toHaveBeenLastCalledWith('AEID_E')
  await userEvent.tab()
  expect(onChangeID).toHaveBeenLastCalledWith('3')
  await expect.element(mark).toBeVisible()
  await expect.element(options).not.toBeInTheDocument()

  await page.getByRole('button', { name: 'پاک کردن' }).click()
  expect(name.value).toBe('')
  expect(onChangeID).toHaveBeenLastCalledWith('')
  await expect.element(mark).not.toBeInTheDocument()
})

it.each([
  { typed: 'مريم يوسفي - كارشناس', id: '2', because: 'it is the name of one' },
  { typed: 'شرکت آبسنج ۲', id: '', because: 'nobody is called that' },
  { typed: 'سعید راد - کارشناس', id: '', because: 'he can not be chosen' },
])('takes $typed as "$id": $because', async ({ typed, id }) => {
  // The id given at the start, 1, is none of the expected ones, so a field that merely kept it
  // would fail each row.
  const name = await show({ DisabledId: ['4'], modelID: 1 })
  await field.fill(typed)
  await userEvent.keyboard('{ArrowDown}{Enter}')
  await userEvent.tab()

  expect(onChangeID).toHaveBeenLastCalledWith(id)
  // Digits and letters are replaced one for one: the typed ۲ becomes 2, and the length stays as it
  // was.
  expect(name.value).not.toMatch(/[۰-۹يك]/)
  expect(name.value.length).toBe(typed.length)
})

it('offers whom the filter lets through', async () => {
  await show({ Filter: ({ rule }: { rule: string }) => rule === 'AEIB_E' })
  await field.click()
  expect(options.elements().map(option => option.textContent)).toEqual(['مریم یوسفی - کارشناس'])
})

it('says that there are more colleagues than it shows', async () => {
  // One more than mostSuggested: the option at index 100 is then the notice instead of a
  // colleague. Of the numbers 0 to 100, the text "راد 10" finds just 10 and 100, hence two options
  // and no notice.
  const Users = Array.from({ length: 101 }, (_, id) => ({ ...fakeUser, id, last_name: `راد ${id}`, post }))
  await show({ Users })
  await field.click()
  await expect.element(options.nth(100)).toHaveTextContent('موارد بیشتری هست')
  await field.fill('راد 10')
  await expect.element(options).toHaveLength(2)
})
