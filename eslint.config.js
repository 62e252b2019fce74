import angular from 'angular-eslint';
import boundaries from 'eslint-plugin-boundaries';
import { defineConfig, globalIgnores } from 'eslint/config';
import tseslint from 'typescript-eslint';

/**
 * The folders of `src/` from the lowest floor to the highest. A folder may import itself and every floor
 * below its own; folders that share a floor do not know each other.
 */
const floors = [
  ['platform'],
  ['core-api'],
  ['translations'],
  ['model'],
  ['core'],
  ['real-time'],
  ['store'],
  ['ui'],
  ['notifications'],
  ['content'],
  ['users'],
  ['comments'],
  ['feed', 'chats', 'tasks', 'calendar', 'menu', 'admin-dashboard'],
  ['widgets'],
  ['app'],
];

const importRules = floors.flatMap((floor, height) =>
  floor.map((folder) => ({
    from: { element: { type: folder } },
    allow: { to: { element: { types: [folder, ...floors.slice(0, height).flat()] } } },
  })),
);

/** These could serve any app: they know plain functions and streams only. */
const withoutFramework = ['platform', 'model'];
const framework = {
  group: ['@angular/**', '@ngrx/**'],
  message: 'This floor knows no framework.',
};

/** Inside one of these folders imports are relative, so that it can be moved and read by itself. */
const importPatterns = floors.flat().map((folder) => ({
  files: [`src/${folder}/**/*.ts`],
  rules: {
    'no-restricted-imports': [
      'error',
      {
        patterns: [
          { group: [`@kavo/${folder}/**`], message: 'Import from the own folder relatively.' },
          ...(withoutFramework.includes(folder) ? [framework] : []),
        ],
      },
    ],
  },
}));

export default defineConfig(
  importPatterns,
  globalIgnores(['**/dist/', '.angular/', 'test-results/', 'playwright-report/', 'src/assets/']),
  {
    files: ['**/*.ts', '**/*.tsx'],
    extends: [tseslint.configs.recommended, tseslint.configs.stylistic],
    rules: {
      '@typescript-eslint/consistent-type-definitions': 'off',
      '@typescript-eslint/consistent-type-imports': ['error', { fixStyle: 'inline-type-imports' }],
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', ignoreRestSiblings: true }],
      eqeqeq: ['error', 'always', { null: 'ignore' }],
    },
  },
  {
    // Without them the compiler would not miss a field that an answer lacks.
    files: ['tenant-server/company/**/*.routes.ts'],
    rules: {
      '@typescript-eslint/explicit-function-return-type': ['error', { allowTypedFunctionExpressions: false }],
    },
  },
  {
    files: ['src/**/*.ts'],
    ignores: ['src/background-worker/**'],
    extends: [angular.configs.tsRecommended],
    processor: angular.processInlineTemplates,
    rules: {
      '@angular-eslint/component-selector': [
        'error',
        { type: 'element', prefix: 'kavo', style: 'kebab-case' },
      ],
      '@angular-eslint/directive-selector': [
        'error',
        { type: 'attribute', prefix: 'kavo', style: 'camelCase' },
      ],
      '@angular-eslint/prefer-on-push-component-change-detection': 'error',
      'no-restricted-syntax': [
        'error',
        {
          selector: 'ExportNamedDeclaration > VariableDeclaration[kind="let"]',
          message:
            'Files that are loaded later only get the first value: export an object whose field changes.',
        },
        {
          selector:
            'ClassDeclaration:has(PropertyDefinition[key.name="title"] Identifier[name="input"]):not(:has(Property[key.value="[attr.title]"]))',
          message:
            "Browsers show an attribute `title` wherever the mouse rests: take it off by `'[attr.title]': 'null'` in `host`.",
        },
      ],
    },
  },
  {
    // A drawing may hold nothing but SVG elements.
    files: ['src/ui/placeholders/pictures/motifs/*.ts'],
    rules: {
      '@angular-eslint/component-selector': [
        'error',
        { type: 'attribute', prefix: 'kavo', style: 'kebab-case' },
      ],
    },
  },
  {
    files: ['src/**/*.html'],
    extends: [angular.configs.templateRecommended, angular.configs.templateAccessibility],
  },
  {
    files: ['src/**/*.ts'],
    plugins: { boundaries },
    settings: {
      'import/resolver': { typescript: { project: 'tsconfig.app.json' } },
      'boundaries/elements': [
        ...floors.flat().map((type) => ({ type, pattern: `src/${type}` })),
        { type: 'background-worker', pattern: 'src/background-worker' },
        { type: 'early-start', pattern: 'src/early-start' },
      ],
      'boundaries/ignore': ['src/main.ts'],
    },
    rules: {
      'boundaries/dependencies': [
        'error',
        {
          default: 'disallow',
          message:
            'Imports point down: "{{ from.element.types.[0] }}" may not know "{{ to.element.types.[0] }}".',
          policies: [
            ...importRules,
            {
              from: { element: { type: 'background-worker' } },
              allow: { to: { element: { type: 'background-worker' } } },
            },
            {
              from: { element: { type: 'early-start' } },
              allow: { to: { element: { types: ['platform', 'core'] } } },
            },
            // What page and worker must agree on: names of databases, keys and messages.
            { allow: { to: { file: { path: 'src/platform/worker-contract.ts' } } } },
            // What an old browser lacks, it lacks in both.
            { allow: { to: { file: { path: 'src/platform/environment/old-browsers.ts' } } } },
            // Which languages both speak, and how they find the form of a text that goes with a count.
            { allow: { to: { file: { path: 'src/translations/{available-languages,count-forms}.ts' } } } },
          ],
        },
      ],
    },
  },
);
