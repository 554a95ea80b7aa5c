import { globSync } from 'node:fs';
import { registerHooks } from 'node:module';
import { join } from 'node:path';
import type { Backend } from './backend.ts';
import { ask } from './test-support.ts';

// The app's files import each other without the extension ".ts". Node requires the extension, so add it.
registerHooks({
  resolve: (name, context, next) => next(/^\.\/[\w-]+$/.test(name) ? `${name}.ts` : name, context),
});

const files = globSync(join(import.meta.dirname, '../src/app/api/documents/*.ts')).filter(
  (file) => !file.endsWith('selections.ts'),
);
const modules = await Promise.all(files.map((file) => import(file) as Promise<Record<string, string>>));

/** All GraphQL documents that the app sends, by the names of their constants. */
export const documents: Record<string, string> = Object.assign({}, ...modules);

/**
 * Sends one of the app's GraphQL queries or mutations and returns its result. If the result is JSON text, returns the
 * parsed value. Throws if the response has errors.
 */
// eslint-disable-next-line @typescript-eslint/no-explicit-any -- the type depends on the document
export async function send(backend: Backend, document: string, variables: object, token?: string): Promise<any> {
  const { data, errors } = await ask(backend, documents[document], variables, token);
  if (errors) throw new Error(errors[0].message);
  const answer = Object.values(data)[0];
  return typeof answer === 'string' && /^[[{]/.test(answer) ? JSON.parse(answer) : answer;
}
