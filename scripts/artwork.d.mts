/*
 * Gives TypeScript the type of the Vite plugin in artwork.mjs.
 */
import type { Plugin } from 'vite'

export function artwork(): Plugin
