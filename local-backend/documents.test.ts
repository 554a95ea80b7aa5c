import assert from 'node:assert/strict';
import { test } from 'node:test';
import { type GraphQLError, parse, validate } from 'graphql';
import { readCreated } from '../src/app/api/created-record.ts';
import { documents } from './app-documents.ts';
import { expandSchema } from './graphql/schema.ts';
import { readSchemaSource } from './subjects.ts';

const { schema } = expandSchema(readSchemaSource());

test('the backend understands every document of the app', () => {
  const faults = Object.entries(documents).flatMap(([name, text]) =>
    faultsOf(text).map(({ message }) => `${name}: ${message}`),
  );
  assert.notEqual(Object.keys(documents).length, 0);
  assert.deepEqual(faults, []);
});

test('what the app creates can be read in the same form', () => {
  const creations = Object.values(documents).filter((text) => /^\s*mutation Create/.test(text));
  assert.notEqual(creations.length, 0);
  for (const text of creations) {
    const [, rootField] = /{\s*(\w+)/.exec(text)!;
    assert.deepEqual(faultsOf(readCreated(text, rootField, []).document), []);
  }
});

function faultsOf(text: string): readonly GraphQLError[] {
  try {
    return validate(schema, parse(text));
  } catch (error) {
    return [error as GraphQLError];
  }
}
