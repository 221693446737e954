import js from '@eslint/js'
import prettier from 'eslint-config-prettier'
import vue from 'eslint-plugin-vue'
import globals from 'globals'
import ts from 'typescript-eslint'

// Imports go down only. Each room lists the rooms that it may use beside its own; docs/architecture.md says why.
const rooms = {
  core: [],
  serviceWorker: ['core'],
  reference: ['core'],
  ui: ['core', 'reference'],
  accounts: ['core', 'reference', 'ui'],
  reports: ['core', 'reference', 'ui'],
  surface: ['core', 'reference', 'ui', 'reports'],
  ground: ['core', 'reference', 'ui', 'reports'],
  census: ['core', 'reference', 'ui', 'reports'],
  conservation: ['core', 'reference', 'ui', 'reports'],
  notifications: ['core', 'reference', 'ui'],
  tools: ['core', 'reference', 'ui', 'accounts'],
}
const allRooms = [...Object.keys(rooms), 'testarea']

const vueOutside = {
  group: ['vue', 'vue-router', 'pinia', 'reka-ui', 'virtua/vue'],
  message:
    'Logic is plain TypeScript: take values, give values. Vue lives in components, in stores (…Store.ts) and in composables (use….ts).',
}
const crossing = {
  regex: `^(\\.\\./)+(${allRooms.join('|')})/`,
  message: 'Reach another room through "@/room/…", so that the direction of the import can be checked.',
}
const forbiddenRooms = room => ({
  regex: `^@/(${allRooms.filter(other => other !== room && !rooms[room].includes(other)).join('|')})/`,
  message: `"${room}" may use ${rooms[room].join(', ') || 'no other room'}. Move what both need down, or let the higher room subscribe at start-up.`,
})
const restrict = patterns => ({ 'no-restricted-imports': ['error', { patterns }] })

export default ts.config(
  { ignores: ['dist', '.cache', 'node_modules', 'test-results', 'playwright-report', 'android', 'ios'] },
  js.configs.recommended,
  ...ts.configs.strict,
  ...vue.configs['flat/recommended'],
  {
    languageOptions: { globals: { ...globals.browser, ...globals.node } },
    linterOptions: { reportUnusedDisableDirectives: 'error' },
    rules: {
      eqeqeq: 'error',
      'prefer-const': 'error',
      'no-undef': 'off', // TypeScript knows better
      '@typescript-eslint/no-unused-vars': ['error', { ignoreRestSiblings: true }],
      '@typescript-eslint/no-invalid-void-type': 'off',
    },
  },
  {
    files: ['**/*.vue'],
    languageOptions: { parserOptions: { parser: ts.parser } },
    rules: {
      // The names of properties, events and slots are fixed by the screens that use them.
      'vue/prop-name-casing': 'off',
      'vue/attribute-hyphenation': ['error', 'never'],
      'vue/v-on-event-hyphenation': 'off',
      'vue/v-slot-style': 'error',
      'vue/multi-word-component-names': 'off',
      'vue/require-default-prop': 'off',
      'vue/no-v-html': 'error',
      'vue/block-order': ['error', { order: ['script', 'template', 'style'] }],
      'vue/define-macros-order': 'error',
      'vue/component-api-style': ['error', ['script-setup']],
    },
  },
  ...Object.keys(rooms).flatMap(room => [
    { files: [`src/${room}/**/*.{ts,vue}`], rules: restrict([crossing, forbiddenRooms(room)]) },
    {
      files: [`src/${room}/**/*.ts`],
      ignores: [
        '**/*Store.ts',
        '**/use*.ts',
        '**/*.browser.{test,bench}.ts',
        '**/injectionKeys.ts',
        'src/core/toast.ts',
      ],
      rules: restrict([crossing, forbiddenRooms(room), vueOutside]),
    },
  ]),
  // The one place that knows the screens of every room, and only by lazy import().
  {
    files: ['src/core/routes/router.ts', 'src/core/routes/routes.ts'],
    rules: { 'no-restricted-imports': 'off' },
  },
  prettier,
)
