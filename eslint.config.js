import { readdirSync } from 'node:fs';
import angular from 'angular-eslint';
import { createTypeScriptImportResolver } from 'eslint-import-resolver-typescript';
import importX from 'eslint-plugin-import-x';
import tseslint from 'typescript-eslint';

/** The folders of subjects in `src/app`, from the highest to the lowest. Each imports only from those below it. */
const subjects = [
  'account',
  'discover',
  'following',
  'notifications',
  'my-events',
  'organisers',
  'tickets',
  'events',
  'places',
  'venue',
  'lists',
  'search',
  'bookings',
  'hearts',
  'loyalty',
  'offers',
  'auth',
  'location',
];
const folders = ['shell', ...subjects, 'shared', 'api', 'core'];
for (const entry of readdirSync('src/app', { withFileTypes: true })) {
  if (entry.isDirectory() && !folders.includes(entry.name)) {
    throw new Error(`Which folders may "${entry.name}" import from? Give it its place in eslint.config.js.`);
  }
}

const fromAbove = folders.slice(1).map((folder) => ({
  target: `src/app/${folder}`,
  // `core` and `api` may import from each other.
  from: folders.slice(0, folders.indexOf(folder === 'core' ? 'api' : folder)).map((above) => `src/app/${above}`),
  message:
    'It stands higher in the order of eslint.config.js. Move down what both need, tell it over the event bus, or open its screen by route or name.',
}));
const foreignScreens = subjects.map((subject) => ({
  target: `src/app/${subject}`,
  from: subjects.filter((other) => other !== subject).map((other) => `src/app/${other}/**/*.{page,modal}.ts`),
  message: "Open another subject's screens by route or through the list of modals.",
}));

const phonePlugins = {
  group: ['@capacitor/*', '@capacitor-*/*', '@capawesome/*', 'capacitor-*'],
  allowTypeImports: true,
  message: 'Only core/device speaks to the phone.',
};
const farRelative = { group: ['../../*'], message: "Name the folder: 'app/...'." };

const screenKit = {
  name: '@ionic/angular',
  allowTypeImports: true,
  message:
    "Name the control's own path ('@ionic/angular/ion-button'): the index brings all of them into the first download.",
};

const resources = {
  name: '@angular/core',
  importNames: ['resource'],
  message: 'With it, every start takes a fifth longer on a slow phone. `toSignal` does the same.',
};

export default tseslint.config(
  { ignores: ['dist/**', '.angular/**', '.tmp/**', 'android/**', 'ios/**', 'local-backend/**/*.sql'] },
  {
    files: ['src/**/*.ts'],
    extends: [...tseslint.configs.recommended, ...angular.configs.tsRecommended],
    processor: angular.processInlineTemplates,
    languageOptions: { parserOptions: { projectService: true, tsconfigRootDir: import.meta.dirname } },
    rules: {
      '@typescript-eslint/no-floating-promises': 'error',
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_' }],
      '@typescript-eslint/no-empty-function': 'off',
      // Components, directives, pipes and outputs have names both with and without a prefix.
      '@angular-eslint/component-selector': 'off',
      '@angular-eslint/directive-selector': 'off',
      '@angular-eslint/component-class-suffix': 'off',
      '@angular-eslint/no-output-on-prefix': 'off',
    },
  },
  {
    files: ['src/**/*.html'],
    extends: [...angular.configs.templateRecommended, ...angular.configs.templateAccessibility],
    rules: {
      // Ionic's controls handle keys and focus themselves.
      '@angular-eslint/template/click-events-have-key-events': 'off',
      '@angular-eslint/template/interactive-supports-focus': 'off',
      // Texts belong in `src/assets/i18n`. Don't use `--fix` for this rule: it adds Angular's own i18n attributes,
      // which the app doesn't use.
      '@angular-eslint/template/i18n': ['error', { checkId: false, checkAttributes: false }],
    },
  },
  // The texts of these files are not translated: almost only developers see them.
  {
    files: ['src/index.html', 'src/assets/pixel.html', 'src/app/shell/widgets/**/*.html', 'src/**/*.spec.ts/*.html'],
    rules: { '@angular-eslint/template/i18n': 'off' },
  },

  {
    files: ['src/app/**/*.ts'],
    ignores: ['src/app/core/device/**'],
    rules: {
      '@typescript-eslint/no-restricted-imports': [
        'error',
        { paths: [screenKit, resources], patterns: [phonePlugins, farRelative] },
      ],
    },
  },
  {
    files: ['src/**/*.ts'],
    extends: [importX.flatConfigs.typescript],
    settings: { 'import-x/resolver-next': [createTypeScriptImportResolver()] },
    rules: { 'import-x/no-cycle': ['error', { ignoreExternal: true }] },
  },
  // Tests may import from any folder, as they also test the code together with its callers.
  {
    files: ['src/app/**/*.ts'],
    ignores: ['**/*.spec.ts'],
    rules: {
      'import-x/no-restricted-paths': [
        'error',
        { basePath: import.meta.dirname, zones: [...fromAbove, ...foreignScreens] },
      ],
    },
  },
  {
    files: ['local-backend/**/*.ts', 'e2e/**/*.ts', 'tools/**/*.ts'],
    extends: [...tseslint.configs.recommended],
    rules: { '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_' }] },
  },
);
