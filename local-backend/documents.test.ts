/*
 * Checks the app's GraphQL documents against the schema of the local backend, without starting it
 * or sending a request. The schema is built once, when the module loads, and `faultsOf` holds a
 * document against it. The helpers `rootFieldOf` and `readCreated` from the app's own code are run
 * on the same documents, so a new document is covered as soon as it is exported.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { type GraphQLError, type OperationDefinitionNode, parse, validate } from 'graphql';
import { readCreated, rootFieldOf } from '../src/app/api/query.ts';
import { documents } from './app-documents.ts';
import { expandSchema } from './graphql/schema.ts';
import { readSchemaSource } from './subjects.ts';

const { schema } = expandSchema(readSchemaSource());

test("every document of the app is valid in the backend's schema", () => {
  const faults = Object.entries(documents).flatMap(([name, text]) =>
    faultsOf(text).map(({ message }) => `${name}: ${message}`),
  );
  // With no documents there would be no faults either, and the test would pass without checking
  // anything.
  assert.notEqual(Object.keys(documents).length, 0);
  assert.deepEqual(faults, []);
  // The app's queries must not contain the names of input types such as `ModelOfferTypeStatusKeyConditionInput`, since
  // these types have other names in production.
  assert.doesNotMatch(Object.values(documents).join(), /\bModel(?!String|Float|Int|ID)\w+KeyConditionInput/);
});

test('rootFieldOf finds the root field of every document', () => {
  for (const text of Object.values(documents)) {
    const { selectionSet } = parse(text).definitions[0] as OperationDefinitionNode;
    // A response names its fields by alias where there is one, so the alias comes first. The
    // comparison also demands exactly one root field for each document.
    const answers = selectionSet.selections.map((field) => field.kind === 'Field' && (field.alias ?? field.name).value);
    assert.deepEqual(answers, [rootFieldOf(text)]);
  }
});

test('readCreated turns every create mutation into a valid query', () => {
  const creations = Object.values(documents).filter((text) => /^\s*mutation Create/.test(text));
  assert.notEqual(creations.length, 0);
  for (const text of creations) assert.deepEqual(faultsOf(readCreated(text, [])), []);
});

function faultsOf(text: string): readonly GraphQLError[] {
  try {
    return validate(schema, parse(text));
  } catch (error) {
    // `validate` returns its faults but `parse` throws on wrong syntax. As a list of one, a syntax
    // error is reported with the document's name like the other faults.
    return [error as GraphQLError];
  }
}
