/*
 * Checks that the field for large numbers shows thousands in groups but stores the bare number.
 * Each case types a text, leaves the field, and compares the model, the reported answer and the
 * display.
 */
import { expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page, userEvent } from 'vitest/browser'
import { h, ref } from 'vue'
import MaskaElement from './MaskaElement.vue'

it.each([
  { typed: '۱۲٫۵', stored: '12.5', shown: '12.5' },
  { typed: '1234567.8', stored: '1234567.8', shown: '1,234,567.8' },
  { typed: '12,000', stored: '12000', shown: '12,000' },
  { typed: '', stored: '', shown: '' },
])('stores "$typed" as "$stored"', async ({ typed, stored, shown }) => {
  // Starts from a value that no case stores, so even the empty text is a real change.
  const modelValue = ref('7')
  const answered = vi.fn()
  const EData = { label: 'حجم', type: 'text', inputmode: 'decimal' } as const
  await render(() =>
    h(MaskaElement, {
      EData,
      modelValue: modelValue.value,
      'onUpdate:modelValue': (value: string) => (modelValue.value = value),
      onChangeEvent: answered,
    }),
  )
  await page.getByLabelText('حجم').fill(typed)
  await userEvent.tab()
  expect(modelValue.value).toBe(stored)
  expect(answered).toHaveBeenCalledWith(stored)
  await expect.element(page.getByLabelText('حجم')).toHaveValue(shown)
})
