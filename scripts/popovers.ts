import type { Plugin } from 'vite'

const frame = '../PopoverContentModal.js'

/**
 * reka-ui fetches the frame of its popovers when the first one opens. By then the line may be gone, so in the built app
 * the frame comes with them.
 */
export const popovers = (): Plugin => ({
  name: 'popovers',
  apply: 'build',
  transform: {
    filter: { id: /reka-ui\/dist\/Popover\/PopoverContent\.js$/ },
    handler: code =>
      `import * as frame from '${frame}'\n${code.replace(`import("${frame}")`, 'Promise.resolve(frame)')}`,
  },
})
