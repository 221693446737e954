/*
 * Checks how codes, numbers and Latin names look inside right-to-left text, by measuring where the
 * browser draws their signs. A case renders one value, reads the signs back in the order of their
 * position, and then compares the selected text with the value, so that a right look can't be
 * bought with changed text.
 */
import { expect, it } from 'vitest'
import { render } from 'vitest-browser-vue'
import { h } from 'vue'
import '@/ui/styles/index.css'
import PlainValue from './PlainValue.vue'

/** The signs of one line as they stand on the glass, from left to right. */
function signsOnGlass(line: Element) {
  const signs: { sign: string; left: number }[] = []
  // Walks the text nodes, so it doesn't matter into how many elements the component splits the
  // value.
  const texts = document.createTreeWalker(line, NodeFilter.SHOW_TEXT)
  const range = document.createRange()
  while (texts.nextNode())
    for (const [place, sign] of [...(texts.currentNode as Text).data].entries()) {
      // `place` counts whole characters and a range counts UTF-16 units; the two agree as long as
      // no sign takes two units, as in the texts below.
      range.setStart(texts.currentNode, place)
      range.setEnd(texts.currentNode, place + 1)
      signs.push({ sign, left: range.getBoundingClientRect().left })
    }
  // Only the horizontal position counts, so a text that wraps would have its lines mixed.
  return signs
    .sort((one, other) => one.left - other.left)
    .map(({ sign }) => sign)
    .join('')
}

// `shown` reads from left to right, so what the sentence says later stands first: in `3،8-12` the
// 3 follows the range in the text and is drawn to its left.
it.each([
  // Codes stand as on the plate.
  { text: '98-RH-12345', shown: '98-RH-12345' },
  { text: 'شماره سریال 98-RH-12345 است', shown: '98-RH-12345' },
  { text: 'سریال:۴۵-C31/۲۲۰۷، نو', shown: '۴۵-C31/۲۲۰۷' },
  { text: 'تلفن (051-38412345)', shown: '051-38412345' },
  { text: 'دما -3.4 درجه است', shown: '-3.4' },
  { text: '98-RH-12345؟', shown: '؟98-RH-12345' },
  // So do the numbers in them, to their end,
  { text: 'بین 500-1,200 لیتر', shown: '500-1,200' },
  { text: 'بین ۵۰۰-۱،۲۰۰ لیتر', shown: '۵۰۰-۱،۲۰۰' },
  { text: 'بین ۵۰۰-۱٬۲۰۰٬۰۰۰ لیتر', shown: '۵۰۰-۱٬۲۰۰٬۰۰۰' },
  { text: 'دما -۳٫۴ درجه است', shown: '-۳٫۴' },
  { text: 'از 8-14:30 بود', shown: '8-14:30' },
  { text: 'پرونده 12-A_3 است', shown: '12-A_3' },
  { text: 'چاه 98-RH-1،98-RH-2 است', shown: '98-RH-1،98-RH-2' },
  // but not to that of the next number.
  { text: 'عمق 120-150،35 متر', shown: '35،120-150' },
  { text: 'ساعت 8-12،3 نمونه', shown: '3،8-12' },
  { text: 'کد 12-34:5 نمونه', shown: '5:12-34' },
  // All else stays in one piece,
  { text: 'دستگاه Garmin GPSMAP 64s است', shown: 'Garmin GPSMAP 64s' },
  { text: 'دستگاه Garmin 98-RH-12345 است', shown: 'Garmin 98-RH-12345' },
  { text: 'مودم 4G LTE است', shown: '4G LTE' },
  { text: 'مودم 2.4GHz WiFi است', shown: '2.4GHz WiFi' },
  { text: 'نشانی http://vesk.ir/98-12?a=3-4 است', shown: 'http://vesk.ir/98-12?a=3-4' },
  { text: '12.5 m³/s', shown: '12.5 m³/s' },
  { text: '3 - 5', shown: '3 - 5' },
  { text: '1404/02/03 - 12:30', shown: '1404/02/03 - 12:30' },
  // or runs with the sentence.
  { text: 'دبی 12.5 m³/s است', shown: 'm³/s 12.5' },
  { text: 'حدود 3 - 5 متر', shown: '5 - 3' },
  { text: 'روز 1404/02/03 - 12:30 بود', shown: '12:30 - 1404/02/03' },
  { text: 'نام آن چاه-5 است', shown: ' 5-' },
  { text: '1- لوله', shown: ' -1' },
])('shows "$shown" in "$text", and has it copied as it is', async ({ text, shown }) => {
  const { container } = await render(() => h('p', { dir: 'rtl' }, h(PlainValue, { value: text })))
  // Looks for the piece alone; the words around it may stand as they do.
  expect(signsOnGlass(container)).toContain(shown)

  getSelection()?.selectAllChildren(container)
  expect(String(getSelection())).toBe(text)
})
