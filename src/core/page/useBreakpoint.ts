const breakpoints = [
  ['sm', 576],
  ['md', 768],
  ['lg', 992],
  ['xl', 1200],
  ['xxl', 1400],
] as const

export type WidthClass = (typeof breakpoints)[number][0] | 'xxxl'

/** Names the window's width by the first limit that it stays below. */
export function useBreakpoint() {
  function onResize(): WidthClass {
    return breakpoints.find(([, limit]) => window.innerWidth < limit)?.[0] ?? 'xxxl'
  }
  return { onResize }
}
