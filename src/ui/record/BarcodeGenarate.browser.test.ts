/*
 * Changes the value under one mounted barcode, from valid to impossible and back.
 */
import { expect, it } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page } from 'vitest/browser'
import BarcodeGenarate from './BarcodeGenarate.vue'

it('draws a code, and says so when it can not', async () => {
  const { rerender } = await render(BarcodeGenarate, {
    props: { Barcode: '2145800012' },
    slots: { default: 'بارکد صحیح نیست' },
  })
  const drawing = page.getByRole('img', { name: '2145800012' })
  await expect.element(drawing).toHaveTextContent('2145800012')

  await rerender({ Barcode: 'چاه' })
  await expect.element(page.getByText('بارکد صحیح نیست')).toBeVisible()
  // The way back shows that a failed value leaves nothing behind which would keep the next drawing
  // hidden.
  await rerender({ Barcode: '2145800012' })
  await expect.element(drawing).toBeVisible()
})
