import type { Component } from 'vue'

/** Every part brings its own page: a `Name.gallery.vue` beside it. Their names are what stands before the ending. */
export const pages = Object.fromEntries(
  Object.entries(import.meta.glob<{ default: Component }>('../src/**/*.gallery.vue')).map(([path, load]) => [
    path.replace(/^.*\/|\.gallery\.vue$/g, ''),
    load,
  ]),
)

const query = new URLSearchParams(location.search)

/** The look and the part that the address asks for: `?part=Dialogs&theme=dark&color=green`. */
export const part = query.get('part') ?? ''
export const theme = query.get('theme') ?? 'light'
export const color = query.get('color') ?? 'blue'
