/*
 * Checks which answers the form hands to onCompleted and when it refuses to. The first tests
 * render it for the signed-in user and press its button; the others use openFor(), where the
 * store's user is the administrator and InitData is somebody else's record, and complete the form
 * through its exposed method. The spy is shared, so sent() reads its last call and each test
 * starts with cleared calls.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page } from 'vitest/browser'
import { h, ref } from 'vue'
import { fakeUser } from '@/core/account/fakeUser.testing'
import { loadPage } from '@/core/page/loadPage.testing'
import { useRequestStore } from '@/core/request/requestStore'
import type { UserRecord } from '@/core/values/userRecord'
import '@/ui/styles/index.css'
import UpdateForm from './UpdateForm.vue'

const userName = page.getByLabelText('نام کاربری یا کد پرسنلی')
const onCompleted = vi.fn<(data: Record<string, string>) => void>()
const sent = () => onCompleted.mock.lastCall?.[0]

/**
 * State, company and number of children are numbers here, so the tests can see how the form turns
 * them into texts.
 */
const whole: UserRecord = {
  ...fakeUser,
  state: 1,
  company: 11,
  rule: 'M_G',
  education: 'کارشناسی',
  gender: 'زن',
  info: { date_birth: '1986-07-23', marital_status: 'متاهل', number_child: 0 },
}

/** As an administrator opens it, with the rights to give these. */
async function openFor(InitData: UserRecord, access: string[]) {
  useRequestStore().User = { ...fakeUser, access }
  const form = ref<InstanceType<typeof UpdateForm>>()
  await render(() => h(UpdateForm, { ref: form, InitData, onCompleted }))
  // The form is looked up at each call, since the ref is filled only when the component is
  // mounted.
  return () => form.value?.Completed()
}

beforeEach(() => {
  vi.clearAllMocks()
  loadPage()
})

it.each([
  { username: 'expert', isFixed: true, because: 'the user signs in by it' },
  { username: null, isFixed: false, because: 'nobody could ever complete the record' },
  { username: 'نام من', isFixed: false, because: 'it is none' },
])('fixes the user name $username: $isFixed, $because', async ({ username, isFixed }) => {
  useRequestStore().User = { ...whole, username }
  await render(UpdateForm, { props: { onCompleted } })

  expect((userName.element() as HTMLInputElement).readOnly).toBe(isFixed)
  await page.getByRole('button', { name: 'بروزرسانی اطلاعات' }).click()
  // Number(true) is 1 and Number(false) is 0: the record is handed over once with a valid user
  // name, and not at all with a missing or invalid one.
  expect(onCompleted).toHaveBeenCalledTimes(Number(isFixed))
})

it('hands over texts alone, the rights as the text that they were loaded as', async () => {
  const complete = await openFor({ ...whole, access: ['Surface_Rain_C'] }, ['User_Ground_A'])
  complete()

  // Codes get back their leading zeros, 1 as '01' and 11 as '011'. A number of children of 0
  // arrives as '', since only truthy values fill an answer.
  expect(sent()).toMatchObject({
    state: '01',
    company: '011',
    access: '["Surface_Rain_C"]',
    number_child: '',
    username: 'expert',
  })
  expect(Object.values(sent() ?? {}).filter(value => typeof value !== 'string')).toEqual([])
})

it('leaves the rights of a post alone that is chosen again, also after a look at another one', async () => {
  const own = ['Surface_Rain_C', 'Surface_Rain_A']
  const complete = await openFor({ ...whole, company: 10, rule: 'AEIB_E', access: own }, ['User_Ground_A'])
  // Chooses a post in the tree, completes the form and returns the rights handed over. If nothing
  // was ever handed over, JSON.parse('') throws and the test fails.
  const rightsAfter = async (post: string) => {
    await page.getByRole('combobox', { name: 'نقش کاربر در سامانه' }).click()
    await page.getByPlaceholder('جستجو ...').fill(post)
    await page.getByRole('treeitem', { name: post }).first().click()
    complete()
    return JSON.parse(sent()?.access ?? '')
  }
  const groundExpert = 'کارشناس مطالعات آب‌های زیرزمینی'

  expect(await rightsAfter(groundExpert)).toEqual(own)
  // Another post brings its own rights in between, so the last step shows that the person's own
  // rights come back instead of the post's proposal.
  expect(await rightsAfter('رییس گروه مطالعات آب‌های زیرزمینی')).toContain('Ground_Pump_C')
  expect(await rightsAfter(groundExpert)).toEqual(own)
})

it('proposes with another post only what the administrator can give, and forgets it with the province', async () => {
  // The administrator's only right is for users of the ground water part, so the proposal may hold
  // Ground rights but no Surface ones.
  const complete = await openFor({ ...whole, company: 10, rule: 'AEIA_C' }, ['User_Ground_A'])
  await page.getByRole('combobox', { name: 'نقش کاربر در سامانه' }).click()
  await page.getByPlaceholder('جستجو ...').fill('کارشناس مطالعات آب‌های زیرزمینی')
  await page.getByRole('treeitem', { name: 'کارشناس مطالعات آب‌های زیرزمینی' }).first().click()
  complete()
  const rights = JSON.parse(sent()?.access ?? '')
  expect(rights).toContain('Ground_Pump_A')
  expect(rights).not.toContain('Surface_Rain_C')

  // The new province empties the company, and without a company there are no posts to offer.
  await page.getByLabelText('نام استان').selectOptions('خراسان رضوی')
  await expect.element(page.getByLabelText('نام شرکت یا سازمان مرتبط')).toHaveValue('')
  await expect.element(page.getByRole('combobox', { name: 'نقش کاربر در سامانه' })).not.toBeInTheDocument()
  complete()
  // Still the one call from before: without company and post the second attempt hands over
  // nothing.
  expect(onCompleted).toHaveBeenCalledOnce()
})
