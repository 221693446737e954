/*
 * Builds the lint configuration, whose main work is to keep imports flowing one way, from higher
 * folders to lower ones. The list of floors is the one source of that order: each folder in it is
 * turned into two entries whose forbidden imports follow from its place. The first entry covers
 * the folder's scripts and components, the second its plain scripts, which may not import Vue
 * either. General rules come first and prettier stands last, so that it can switch off rules of
 * formatting set before it.
 */
import js from '@eslint/js'
import prettier from 'eslint-config-prettier'
import vue from 'eslint-plugin-vue'
import globals from 'globals'
import ts from 'typescript-eslint'

// From the ground up: a folder uses only those on the lines above its own. docs/architecture.md says why.
const floors = [
  ['core/values'],
  ['core/tables'],
  ['core/device'],
  ['core/page'],
  ['core/request'],
  ['core/database'],
  ['core/notices'],
  ['core/account'],
  ['core/queue'],
  ['core/routes'],
  ['serviceWorker', 'reference'],
  ['ui/look'],
  ['ui/forms'],
  ['ui/dialogs'],
  ['ui/frame'],
  ['ui/lists'],
  ['ui/thread'],
  ['ui/record'],
  ['field'],
  ['accounts'],
  ['home'],
  ['reports'],
  ['surface', 'ground', 'census', 'conservation', 'tools', 'notifications', 'settings'],
  ['testarea'],
]

/**
 * A path such as "../tables/row" names no folder from the root, so the pattern of forbidden
 * folders, which begins with "@/", could not catch it.
 */
const upwards = {
  regex: String.raw`^\.\./`,
  message:
    'Write "@/folder/file", so that the direction of the import can be checked. Neighbours are "./file".',
}
/**
 * Takes the folder's own floor and those after it, without the folder itself. For "surface" that
 * gives ground, census and its other neighbours, then testarea, so folders on one line can't
 * import each other. The ending (/|$) keeps "home" from matching a longer name like "homepage".
 */
const forbiddenFolders = (folder, floor) => ({
  regex: `^@/(${floors
    .slice(floor)
    .flat()
    .filter(other => other !== folder)
    .join('|')}|routes|reportKinds|recordRules)(/|$)`,
  message: `"${folder}" only uses the folders that stand before it in eslint.config.js. Move what both need down, or let the higher folder subscribe at the start.`,
})
const testHelpers = {
  regex: String.raw`\.testing(\.vue)?$`,
  message: 'Only tests, measurements and the gallery use the helpers of tests.',
}
const vueOutside = {
  group: ['vue', 'vue-router', 'pinia', 'reka-ui', 'virtua/vue'],
  message:
    'Logic is plain TypeScript: take values, give values. Vue lives in components, in stores (…Store.ts) and in composables (use….ts).',
}
/** Where Vue's own things have to stand although no component, store or composable is made of them. */
const vueInside = [
  '**/*Store.ts',
  '**/use[A-Z]*.ts',
  '**/injectionKeys.ts',
  '**/page/router.ts',
  '**/page/routeTo.ts',
  '**/page/toast.ts',
]
/**
 * Files that match are ignored by the entries below, so they may import upwards and use the
 * helpers.
 */
const forTests = ['**/*.{test,bench,testing}.ts', '**/*.{gallery,testing}.vue']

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
  ...floors.flatMap((folders, floor) =>
    folders.flatMap(folder => {
      const rules = [upwards, testHelpers, forbiddenFolders(folder, floor)]
      // Where two entries match one file, the later setting of a rule replaces the earlier one and
      // is not merged with it. The second entry therefore has to repeat the shared patterns before
      // it adds its own.
      return [
        { files: [`src/${folder}/**/*.{ts,vue}`], ignores: forTests, rules: restrict(rules) },
        {
          files: [`src/${folder}/**/*.ts`],
          ignores: [...forTests, ...vueInside],
          rules: restrict([...rules, vueOutside]),
        },
      ]
    }),
  ),
  { files: ['src/*.{ts,vue}'], ignores: forTests, rules: restrict([upwards, testHelpers]) },
  prettier,
)
