import { globSync } from 'node:fs';
import { registerHooks } from 'node:module';
import { join } from 'node:path';
import type { Backend } from './backend.ts';
import { ask } from './test-support.ts';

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

/** Sends a document and takes the one answer in it, read as JSON where it is a JSON text. */
// eslint-disable-next-line @typescript-eslint/no-explicit-any -- tests look at whatever they asked for
export async function send(backend: Backend, document: string, variables: object, token?: string): Promise<any> {
  const { data, errors } = await ask(backend, documents[document], variables, token);
  if (errors) throw new Error(errors[0].message);
  const answer = Object.values(data)[0];
  return typeof answer === 'string' && /^[[{]/.test(answer) ? JSON.parse(answer) : answer;
}
