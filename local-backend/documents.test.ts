import assert from 'node:assert/strict';
import { globSync } from 'node:fs';
import { registerHooks } from 'node:module';
import { basename, join } from 'node:path';
import { test } from 'node:test';
import { type GraphQLError, parse, validate } from 'graphql';
import { expandSchema } from './graphql/schema.ts';
import { readSchemaSource } from './subjects.ts';

// The app's files import each other without the extension.
registerHooks({
  resolve: (name, context, next) => next(/^\.\/[\w-]+$/.test(name) ? `${name}.ts` : name, context),
});

const files = globSync(join(import.meta.dirname, '../src/app/api/documents/*.ts')).filter(
  (file) => basename(file) !== 'selections.ts',
);
const modules = await Promise.all(files.map((file) => import(file) as Promise<Record<string, string>>));
const documents = modules.flatMap((module) => Object.entries(module));

const { schema } = expandSchema(readSchemaSource());

test('the backend understands every document of the app', () => {
  const faults = documents.flatMap(([name, text]) => faultsOf(text).map(({ message }) => `${name}: ${message}`));
  assert.notEqual(documents.length, 0);
  assert.deepEqual(faults, []);
});

function faultsOf(text: string): readonly GraphQLError[] {
  try {
    return validate(schema, parse(text));
  } catch (error) {
    return [error as GraphQLError];
  }
}
