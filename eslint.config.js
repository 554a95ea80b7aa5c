import { readdirSync } from 'node:fs';
import angular from 'angular-eslint';
import { createTypeScriptImportResolver } from 'eslint-import-resolver-typescript';
import importX from 'eslint-plugin-import-x';
import tseslint from 'typescript-eslint';

const rooms = ['core', 'api', 'shared', 'shell'];
const subjects = readdirSync('src/app').filter((folder) => !rooms.includes(folder));

const phonePlugins = {
  group: ['@capacitor/*', '@capacitor-*/*', '@capawesome/*', 'capacitor-*'],
  allowTypeImports: true,
  message: 'Only core/device speaks to the phone.',
};
const farRelative = { group: ['../../*'], message: "Name the room: 'app/...'." };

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

/** What the files of a folder may not import, beside what nobody may. */
function importRules(files, patterns, ignores = []) {
  return {
    files,
    ignores,
    rules: {
      '@typescript-eslint/no-restricted-imports': [
        'error',
        { paths: [screenKit, resources], patterns: [phonePlugins, farRelative, ...patterns] },
      ],
    },
  };
}

const folders = (names) => names.map((name) => `app/${name}/**`);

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
      // The names of components, outputs, pipes and directives are given, with and without a prefix.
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
      // The screen kit's controls take keys and focus by themselves.
      '@angular-eslint/template/click-events-have-key-events': 'off',
      '@angular-eslint/template/interactive-supports-focus': 'off',
      // Texts stand in the tables of `src/assets/i18n`. Never let `--fix` mend this: it writes marks of another system.
      '@angular-eslint/template/i18n': ['error', { checkId: false, checkAttributes: false }],
    },
  },
  // Only developers read these.
  {
    files: ['src/index.html', 'src/assets/pixel.html', 'src/app/shell/widgets/**/*.html', 'src/**/*.spec.ts/*.html'],
    rules: { '@angular-eslint/template/i18n': 'off' },
  },

  importRules(
    ['src/app/core/**/*.ts'],
    [{ group: folders(['shared', 'shell', ...subjects]) }],
    ['src/app/core/device/**'],
  ),
  importRules(['src/app/api/**/*.ts'], [{ group: folders(['shared', 'shell', ...subjects]) }]),
  importRules(['src/app/shared/**/*.ts'], [{ group: folders(['shell', ...subjects]) }]),
  importRules(['src/app/shell/**/*.ts'], []),
  ...subjects.map((subject) =>
    importRules(
      [`src/app/${subject}/**/*.ts`],
      [
        { group: folders(['shell']) },
        {
          group: subjects
            .filter((other) => other !== subject)
            .flatMap((other) => ['page', 'modal'].map((kind) => `app/${other}/**/*.${kind}`)),
          message: "Open another subject's screens by route or through the list of modals.",
        },
      ],
    ),
  ),
  {
    files: ['src/**/*.ts'],
    extends: [importX.flatConfigs.typescript],
    settings: { 'import-x/resolver-next': [createTypeScriptImportResolver()] },
    rules: { 'import-x/no-cycle': ['error', { ignoreExternal: true }] },
  },
  {
    files: ['local-backend/**/*.ts', 'e2e/**/*.ts', 'tools/**/*.ts'],
    extends: [...tseslint.configs.recommended],
    rules: { '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_' }] },
  },
);
