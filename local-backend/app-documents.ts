import { globSync } from 'node:fs';
import { registerHooks } from 'node:module';
import { join } from 'node:path';

// The app's files import each other without the extension.
registerHooks({
  resolve: (name, context, next) => next(/^\.\/[\w-]+$/.test(name) ? `${name}.ts` : name, context),
});

const files = globSync(join(import.meta.dirname, '../src/app/api/documents/*.ts')).filter(
  (file) => !file.endsWith('selections.ts'),
);
const modules = await Promise.all(files.map((file) => import(file) as Promise<Record<string, string>>));

/** Everything that the app sends to the backend, by the names that it gives the documents. */
export const documents: Record<string, string> = Object.assign({}, ...modules);
