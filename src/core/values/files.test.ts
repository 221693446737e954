/*
 * Checks which addresses the two functions let through and which they turn into empty text. The
 * storage base is passed in, so neither the settings nor the page's location matters.
 */
import { expect, it } from 'vitest'
import { storedFileAddress, webAddress } from './files'

/**
 * The slash at the end matters: without it, a relative path would replace "storage" instead of
 * going below it.
 */
const storage = new URL('https://files.example/storage/')

it.each([
  { path: 'docs/board.jpg', address: 'https://files.example/storage/docs/board.jpg' },
  { path: '/docs/board.jpg', address: 'https://files.example/storage/docs/board.jpg' },
  { path: '//elsewhere.example/a.jpg', address: 'https://files.example/storage/elsewhere.example/a.jpg' },
  { path: 'https://files.example/storage/a.pdf', address: 'https://files.example/storage/a.pdf' },
  { path: 'https://elsewhere.example/a.pdf', address: '' },
  { path: '\\\\elsewhere.example/a.pdf', address: '' },
  { path: 'http://files.example/a.pdf', address: '' },
  { path: 'javascript:alert(1)', address: '' },
  { path: 'data:text/html,<script>', address: '' },
  { path: 'blob:https://files.example/1', address: '' },
  { path: 'https://', address: '' },
  { path: null, address: '' },
])('finds the stored file "$path" at "$address"', ({ path, address }) => {
  // Leading slashes are stripped, so "//elsewhere.example" becomes a folder. Backslashes are not,
  // and the URL parser reads them as slashes, so that path names another host and is refused.
  expect(storedFileAddress(path, storage)).toBe(address)
})

it.each([
  { address: 'https://pictures.example/7.jpg', passes: true },
  { address: '/storage/avatars/7.jpg', passes: true },
  { address: 'javascript:alert(1)', passes: false },
  { address: 'data:image/svg+xml,<svg/>', passes: false },
  { address: '', passes: false },
])('lets the address "$address" pass: $passes', ({ address, passes }) => {
  // A passing address comes back as it was given, so a relative one stays relative.
  expect(webAddress(address)).toBe(passes ? address : '')
})
