/*
 * Works the tree select like a user, by pointer and by keyboard, and checks what it reports
 * through `onUpdateData` against what the field shows. A single choice is reported as an object,
 * several as a list of ids in which order counts. The later tests cover branches taken as a whole,
 * branches that load late, and old choices whose id is unknown or not unique.
 */
import { expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page, userEvent } from 'vitest/browser'
import '@/ui/styles/index.css'
import TreeSelectCustom from './TreeSelectCustom.vue'

/**
 * One label is written with Arabic letters and searched for with Persian ones. The 3000 leaves are
 * there to show that a long branch is not drawn as a whole.
 */
const TreeData = [
  {
    id: 'A',
    label: 'شرکت آب',
    children: [
      { id: 'A_E', label: 'کارشناس كيان', types: [11], slot: 'کارشناس' },
      { id: 'A_D', label: 'راننده' },
    ],
  },
  {
    id: 'B',
    label: 'شرکت‌های دیگر',
    children: Array.from({ length: 3000 }, (_, index) => ({ id: `B_${index}`, label: `نماینده ${index}` })),
  },
]
const field = page.getByRole('combobox', { name: 'نقش' })
const row = (name: string) => page.getByRole('treeitem', { name })

it('finds a leaf among thousands and reports it, by keyboard alone', async () => {
  const report = vi.fn()
  await render(TreeSelectCustom, {
    props: { TreeData, EData: { label: 'نقش', searchable: true }, onUpdateData: report },
  })
  field.element().focus()
  await userEvent.keyboard('{Enter}')
  await expect.element(page.getByRole('searchbox')).toHaveFocus()
  // The Persian digits have to match the Latin ones of the label. Tab leaves the search box for
  // the branch, and the down arrow reaches the only leaf that was found.
  await userEvent.keyboard('نماینده ۲۹۹۹{Tab}{ArrowDown}{Enter}')
  // An item without `types` or `slot` is reported with null and an empty text in their place.
  expect(report).toHaveBeenCalledExactlyOnceWith({
    id: 'B_2999',
    label: 'نماینده 2999',
    types: null,
    slot: '',
  })

  await field.click()
  await page.getByRole('searchbox').fill('کیان')
  await row('کارشناس كيان').click()
  expect(report).toHaveBeenLastCalledWith({ id: 'A_E', label: 'کارشناس كيان', types: [11], slot: 'کارشناس' })
  await expect.element(field).toHaveTextContent('کارشناس')

  await page.getByRole('button', { name: 'پاک کردن' }).click()
  expect(report).toHaveBeenLastCalledWith({ id: '', label: '', types: null, slot: '' })
})

it('only opens a branch at a tap, and draws no more rows than fit', async () => {
  const report = vi.fn()
  await render(TreeSelectCustom, { props: { TreeData, EData: { label: 'نقش' }, onUpdateData: report } })

  await field.click()
  await row('شرکت‌های دیگر').click()
  await expect.element(row('نماینده 0')).toBeVisible()
  // The name matches any label that contains it, so this counts the drawn rows of the whole
  // branch.
  expect(row('نماینده').elements().length).toBeLessThan(40)
  expect(report).not.toHaveBeenCalled()
})

it('starts from several old choices, those unknown to the tree included, and reports the list', async () => {
  const report = vi.fn()
  await render(TreeSelectCustom, {
    props: {
      TreeData,
      OldData: '["A_D","gone"]',
      EData: { label: 'نقش', multiple: true, limit: 2 },
      onUpdateData: report,
    },
  })
  // An id that the tree doesn't know stands for itself in the field and stays in the reported
  // list.
  await expect.element(field).toHaveTextContent('راننده، gone')

  await field.click()
  await row('کارشناس كيان').click()
  expect(report).toHaveBeenLastCalledWith(['A_D', 'gone', 'A_E'])
  await row('راننده').click()
  expect(report).toHaveBeenLastCalledWith(['gone', 'A_E'])
  // The leaf was just taken out, so it now comes back at the end of the list: gone, A_E, A_D.
  // `limit: 2` restricts only how many are named; the third choice is still accepted and shown as
  // a count.
  await row('راننده').click()
  await userEvent.keyboard('{Escape}')
  await expect.element(field).toHaveTextContent('gone، کارشناس، 1 مورد')
})

const areas = [
  {
    id: 'area 1',
    label: 'مشهد',
    children: ['گلمکان', 'طرقبه', 'شاندیز'].map((label, id) => ({ id: String(id), label })),
  },
  { id: 'area 2', label: 'نیشابور', children: [{ id: '7', label: 'خرو' }] },
]
const box = (area: string) => page.getByRole('checkbox', { name: `همه ${area}` })

async function openAreas(OldData: string) {
  const report = vi.fn()
  const EData = { label: 'نقش', multiple: true, disable_branch: false, searchable: true }
  await render(TreeSelectCustom, { props: { TreeData: areas, OldData, EData, onUpdateData: report } })
  await field.click()
  return report
}

it('opens an area at a tap, and takes all of it only by its box', async () => {
  const report = await openAreas('["7"]')
  await row('مشهد').click()
  await row('طرقبه').click()
  // The only report is that of the leaf, so the tap that opened the area changed nothing.
  expect(report.mock.calls).toEqual([[['7', '1']]])
  expect((box('مشهد').element() as HTMLInputElement).indeterminate).toBe(true)

  await box('مشهد').click()
  // The leaves of the area come in the order of the tree, after the choice from elsewhere. The one
  // chosen before, 1, doesn't keep its place ahead of 0.
  expect(report).toHaveBeenLastCalledWith(['7', '0', '1', '2'])
  await expect.element(box('مشهد')).toBeChecked()
  await row('مشهد').click()
  await expect.element(row('طرقبه')).not.toBeInTheDocument()
  // The area is closed here, yet its box still gives up all three leaves and leaves the 7 alone.
  await box('مشهد').click()
  expect(report).toHaveBeenLastCalledWith(['7'])
})

it('opens an area by the Enter key, and takes what a search has found of it by the space bar', async () => {
  const report = await openAreas('[]')
  await page.getByRole('searchbox').fill('شاندیز')
  await userEvent.keyboard('{Tab}')
  await expect.element(row('مشهد')).toHaveFocus()
  await userEvent.keyboard(' ')
  // The search has left one of three leaves under the area, and only that one is taken; the hidden
  // 0 and 1 are not.
  expect(report).toHaveBeenLastCalledWith(['2'])
  await userEvent.keyboard('{Enter}')
  await expect.element(row('شاندیز')).not.toBeInTheDocument()
  expect(report).toHaveBeenCalledOnce()
})

it('says that a branch is empty once that is known, and asks again for a failed one only when told to', async () => {
  // Nothing can be chosen under this branch yet, but its child is still to be asked for. It
  // therefore must not be called empty, unlike the one whose list is known to have no items.
  const late = {
    id: 'C',
    label: 'شرکت‌ها',
    children: [{ id: 'CM', label: 'مشاور', children: [], isUnloaded: true }],
  }
  const loadBranch = vi.fn(() => Promise.reject(new Error('پاسخی دریافت نشد')))
  const EData = { label: 'نقش', no_children: 'خالی' }
  await render(TreeSelectCustom, {
    props: { TreeData: [late, { id: 'E', label: 'بدون شرکت', children: [] }], EData, loadBranch },
  })
  await field.click()
  await expect.element(row('بدون شرکت')).toHaveTextContent('خالی')
  await expect.element(row('شرکت‌ها')).not.toHaveTextContent('خالی')

  await row('شرکت‌ها').click()
  await row('مشاور').click()
  await expect.element(row('مشاور')).toHaveTextContent('پاسخی دریافت نشد')
  await row('بدون شرکت').click()
  // The first tap closes the failed branch and the second opens it again. Neither may send another
  // request; only the button does.
  await row('مشاور').click()
  await row('مشاور').click()
  expect(loadBranch).toHaveBeenCalledOnce()
  await page.getByRole('button', { name: 'تلاش مجدد؟' }).click()
  expect(loadBranch).toHaveBeenCalledTimes(2)
})

it('knows the old choice among twins by its label, and never takes a branch for it', async () => {
  const twins = [
    { id: '7', label: 'محدوده', children: [{ id: 'G', label: 'مدیرعامل' }] },
    { id: 'B', label: 'مشترکین', children: [{ id: 'G', label: 'مشترک حقیقی' }] },
  ]
  const show = (props: object) =>
    render(TreeSelectCustom, { props: { TreeData: twins, EData: { label: 'نقش' }, ...props } })

  const { unmount } = await show({ OldData: 'G', OldLabel: 'مشترک حقیقی' })
  await expect.element(field).toHaveTextContent('مشترک حقیقی')
  // Without this a second combobox of the same name would be on the page, and `field` would match
  // both.
  unmount()
  await show({ OldData: '7' })
  // 7 is the id of a branch, so it is treated as unknown: the field shows the bare id and not the
  // label of the branch.
  await expect.element(field).toHaveTextContent('7')
})
