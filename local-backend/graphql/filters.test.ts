/*
 * Checks the two operator sets, for lists and for searches, against one shared record. Each table
 * row pairs a filter with the expected result, and a failing row prints its filter as JSON.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { passesFilter, passesSearch, type Filter } from './filters.ts';

/**
 * `area` is present but null, while `missing` in the cases below is not a field at all. The
 * filters treat both as missing, except `attributeExists`.
 */
const bar = {
  title: "The Old Sailor's Bar & Grill",
  categories: ['Drinks', 'Cocktail Bars'],
  city: 'Cape Town',
  area: null,
  score: 7.5,
  opened: '2026-03-01T20:00:00+02:00',
  status: 'ACTIVE',
};

test('applies the filters of lists', () => {
  // Order comparisons fail on a missing value, so `not` around them passes. `ne` passes there,
  // since it only negates `eq`. Conditions that are null, or have a null operand, are ignored. The
  // time 20:00 at +02:00 equals 18:00Z.
  const cases: [Filter, boolean][] = [
    [{ status: { eq: 'ACTIVE' }, score: { gt: 7, le: 7.5 } }, true],
    [{ status: { eq: 'active' } }, false],
    [{ missing: { ne: 'DELETED' } }, true],
    [{ missing: { le: 5 } }, false],
    [{ missing: { attributeExists: false }, area: { attributeExists: true } }, true],
    [{ area: { gt: '0' } }, false],
    [{ not: { area: { gt: '0' } } }, true],
    [{ not: { missing: { gt: '0' } } }, true],
    [{ not: { opened: { gt: '0' } } }, false],
    [{ score: { between: [7, 8] } }, true],
    [{ city: { beginsWith: 'Cape' }, categories: { contains: 'Drinks' } }, true],
    [{ categories: { notContains: 'Drinks' } }, false],
    [{ opened: { eq: '2026-03-01T18:00:00Z' } }, true],
    [{ city: { eq: null }, status: null }, true],
    [{ or: [{ score: { lt: 1 } }, { city: { eq: 'Cape Town' } }], status: { eq: 'DELETED' } }, false],
    [{ and: [{ score: { gt: 1 } }, { not: { city: { eq: 'Durban' } } }] }, true],
    [{ or: [] }, true],
  ];
  for (const [filter, passes] of cases) assert.equal(passesFilter(bar, filter), passes, JSON.stringify(filter));
});

test('applies the filters of searches', () => {
  // Patterns must fit a whole word, the whole text or its words joined by spaces: "sail" does not
  // fit "sailor's", but "sail*" does. The joined words drop the "&", so the phrase "bar grill" is
  // found. "(*" contains no word and matches nothing.
  const cases: [Filter, boolean][] = [
    [{ title: { match: 'sail*' } }, true],
    [{ title: { match: 'sail' } }, false],
    [{ title: { match: 'unknown GRILL' } }, true],
    [{ title: { match: '*' } }, true],
    [{ title: { match: '(*' } }, false],
    [{ title: { matchPhrase: 'bar grill' } }, true],
    [{ title: { matchPhrase: 'old bar' } }, false],
    [{ title: { matchPhrasePrefix: 'old sai' } }, true],
    [{ title: { wildcard: '*sailor*' } }, true],
    [{ title: { wildcard: 'gril*' } }, true],
    [{ title: { wildcard: 'ill*' } }, false],
    [{ title: { regexp: '.*bar.*grill' } }, true],
    [{ title: { wildcard: '?rill' } }, true],
    [{ title: { wildcard: '*bar \\& *' } }, true],
    [{ title: { wildcard: 'bar\\*' } }, false],
    [{ title: { regexp: '.*(bar|grill).*' } }, true],
    [{ title: { regexp: 'bars.*|grill' } }, true],
    [{ title: { regexp: 'bars.*|gril' } }, false],
    [{ title: { regexp: '.*\\(bar.*' } }, false],
    [{ city: { regexp: 'Cape T.*' } }, true],
    [{ city: { regexp: '.*' }, area: { regexp: '.*' } }, false],
    [{ categories: { eq: 'drinks' } }, true],
    [{ categories: { ne: 'drinks' } }, false],
    [{ area: { ne: 'Gardens' } }, true],
    [{ score: { range: [7, 8] }, status: { exists: true } }, true],
    [{ or: [{ city: { match: 'durban' } }, { score: { gte: 7.5 } }], status: { eq: 'DELETED' } }, false],
  ];
  for (const [filter, passes] of cases) assert.equal(passesSearch(bar, filter), passes, JSON.stringify(filter));
});

test('throws an error for an invalid pattern', () => {
  // The field must have a value here: for a missing one, the pattern would not be compiled and
  // nothing would be thrown.
  assert.throws(() => passesSearch(bar, { title: { regexp: '(.*' } }), SyntaxError);
});
