import assert from 'node:assert/strict';
import { test } from 'node:test';
import { type GraphQLError, type OperationDefinitionNode, parse, validate } from 'graphql';
import { readCreated, rootFieldOf } from '../src/app/api/query.ts';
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
  // The hosted backend calls the conditions on joined keys otherwise.
  assert.doesNotMatch(Object.values(documents).join(), /\bModel(?!String|Float|Int|ID)\w+KeyConditionInput/);
});

test('the app finds the answer to every document', () => {
  for (const text of Object.values(documents)) {
    const { selectionSet } = parse(text).definitions[0] as OperationDefinitionNode;
    const answers = selectionSet.selections.map((field) => field.kind === 'Field' && (field.alias ?? field.name).value);
    assert.deepEqual(answers, [rootFieldOf(text)]);
  }
});

test('what the app creates can be read in the same form', () => {
  const creations = Object.values(documents).filter((text) => /^\s*mutation Create/.test(text));
  assert.notEqual(creations.length, 0);
  for (const text of creations) assert.deepEqual(faultsOf(readCreated(text, [])), []);
});

function faultsOf(text: string): readonly GraphQLError[] {
  try {
    return validate(schema, parse(text));
  } catch (error) {
    return [error as GraphQLError];
  }
}
