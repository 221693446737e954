/*
 * Measures how well the colours of the style sheet can be told apart. Each token is resolved by
 * the browser, painted on one pixel, read back as bytes and turned into a luminance; two
 * luminances give a ratio. `worstContrasts` repeats this for each palette by switching the data
 * attributes of the root element, so the styles must be loaded before it is called.
 */
import { palettes } from '@/core/page/palettes'

const everywhere = ['page', 'card', 'bar', 'well']
const tones = ['red', 'purple', 'green', 'blue', 'brown']

/** Which colour lies on which, and how far they must stand apart: text 4.5, lines and signs 3. */
const pairs = [
  { front: 'text', grounds: everywhere, least: 4.5 },
  { front: 'text-soft', grounds: [...everywhere, 'line'], least: 4.5 },
  { front: 'link', grounds: everywhere, least: 4.5 },
  { front: 'error', grounds: everywhere, least: 4.5 },
  { front: 'edge', grounds: everywhere, least: 3 },
  { front: 'on-brand', grounds: ['brand'], least: 4.5 },
  { front: 'on-brand-wash', grounds: ['brand-wash'], least: 4.5 },
  { front: 'on-contrast', grounds: ['contrast'], least: 4.5 },
  ...tones.flatMap(tone => [
    { front: `${tone}-text`, grounds: ['card', `${tone}-wash`], least: 4.5 },
    { front: `${tone}-line`, grounds: ['card'], least: 3 },
    { front: 'p00', grounds: [`${tone}-fill`], least: 4.5 },
  ]),
]

/** Reads colours as the screen shows them, whatever they are mixed from. */
function createEye() {
  const probe = document.body.appendChild(document.createElement('i'))
  const canvas = Object.assign(document.createElement('canvas'), { width: 1, height: 1 })
  const brush = canvas.getContext('2d', { willReadFrequently: true })
  if (!brush) throw new Error('This browser draws no canvas.')

  const brightness = (token: string) => {
    probe.style.color = `var(--${token})`
    // The computed colour has its variables resolved, which a canvas could not do.
    brush.fillStyle = getComputedStyle(probe).color
    brush.fillRect(0, 0, 1, 1)
    // Bytes from 0 to 255 become linear light; the fourth, alpha, is dropped.
    const [red = 0, green = 0, blue = 0] = [...brush.getImageData(0, 0, 1, 1).data].map(value =>
      value / 255 <= 0.04045 ? value / 3294.6 : ((value / 255 + 0.055) / 1.055) ** 2.4,
    )
    // With 0.05 already added the ratio is a plain division: white 1.05 by black 0.05 gives 21.
    return 0.2126 * red + 0.7152 * green + 0.0722 * blue + 0.05
  }
  return { brightness, close: () => probe.remove() }
}

/** The worst contrast of each pair in one theme, over all palettes. The page gets its own look back. */
export function worstContrasts(theme: 'light' | 'dark') {
  const look = document.documentElement.dataset
  // Copied first, as `look` is live and the loop overwrites both values.
  const own = { theme: look.theme, color: look.color }
  const eye = createEye()

  const rows = pairs.flatMap(({ front, grounds, least }) =>
    grounds.map(ground => ({ front, ground, least, contrast: Infinity })),
  )
  for (const color of Object.keys(palettes)) {
    Object.assign(look, { theme, color })
    for (const row of rows) {
      // Sorted upwards, so the ratio is at least 1 whichever of the two is lighter.
      const [dark, light] = [eye.brightness(row.front), eye.brightness(row.ground)].sort((a, b) => a - b)
      row.contrast = Math.min(row.contrast, Number(light) / Number(dark))
    }
  }
  eye.close()
  Object.assign(look, own)
  return rows
}
