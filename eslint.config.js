import angular from 'angular-eslint'
import tseslint from 'typescript-eslint'

/**
 * The house from top to bottom: a folder may import from those above it, never from one below.
 * Screens lie side by side and never import from each other.
 */
const FLOORS = ['platform', 'core', 'ranges', 'strategy', 'services', 'table', 'training', 'hands']
const SCREENS = [
  'simulator',
  'simulator-settings',
  'preflop',
  'postflop',
  'quizzes',
  'odds-calculator',
  'range-editor',
  'lessons',
  'tabs',
]

const mayNotImport = (folder, forbidden) => ({
  files: [`src/${folder}/**/*.ts`],
  rules: {
    'no-restricted-imports': [
      'error',
      {
        patterns: [
          {
            group: forbidden.map(other => `**/${other}/**`),
            message: `${folder}/ stands above this folder or beside it.`,
          },
        ],
      },
    ],
  },
})

export default tseslint.config(
  { ignores: ['dist/', '.angular/', 'android/', 'ios/', 'data/', 'test-results/', 'playwright-report/'] },
  {
    files: ['**/*.ts'],
    extends: [...tseslint.configs.recommended, ...tseslint.configs.stylistic, ...angular.configs.tsRecommended],
    processor: angular.processInlineTemplates,
    languageOptions: { parserOptions: { project: 'tsconfig.node.json' } },
    rules: {
      '@angular-eslint/prefer-standalone': 'error',
      '@angular-eslint/component-class-suffix': 'off',
      '@typescript-eslint/no-explicit-any': 'error',
      '@typescript-eslint/no-floating-promises': 'error',
      '@typescript-eslint/no-misused-promises': 'error',
      '@typescript-eslint/no-non-null-assertion': 'off',
      '@typescript-eslint/switch-exhaustiveness-check': ['error', { considerDefaultExhaustiveForUnions: true }],
    },
  },
  {
    files: ['src/**/*.ts'],
    ignores: ['**/*.test.ts'],
    rules: {
      'no-restricted-syntax': [
        'error',
        {
          selector:
            'CallExpression[callee.property.name=/^to(Sorted|Reversed|Spliced)$/], CallExpression[callee.property.name="with"][arguments.length=2]',
          message: 'Chrome 109, the last one for Windows 7 and 8, has no such method of lists.',
        },
      ],
    },
  },
  { files: ['**/*.html'], extends: [...angular.configs.templateRecommended, ...angular.configs.templateAccessibility] },
  ...FLOORS.map((floor, level) => mayNotImport(floor, [...FLOORS.slice(level + 1), ...SCREENS, 'app'])),
  ...SCREENS.map(screen => mayNotImport(screen, [...SCREENS.filter(other => other !== screen), 'app'])),
)
