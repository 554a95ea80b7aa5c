/*
 * Checks the weekday filter for repeat events and the sorting of records with missing values.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { sorted } from '../shared/where.ts';
import { searchRepeatEvents } from './search.ts';

test('finds repeat events by any of the weekdays on which they take place', () => {
  const events = Object.entries({ daily: [7], weekdays: [8], weekends: [9], friday: [5], 'now and then': [-1] }).map(
    ([id, daysOfWeek]) => ({ id, daysOfWeek, status: 'ACTIVE' }),
  );
  // Null and an empty list both mean no filter. Code 9 expands to 5, 6 and 0, so it also finds
  // "weekdays", which shares the Friday. Code -1 belongs to no group and matches none of these
  // days.
  const cases: [number[] | null, string[]][] = [
    [null, ['daily', 'weekdays', 'weekends', 'friday', 'now and then']],
    [[], ['daily', 'weekdays', 'weekends', 'friday', 'now and then']],
    [[5], ['daily', 'weekdays', 'weekends', 'friday']],
    [
      [6, 0],
      ['daily', 'weekends'],
    ],
    [[9], ['daily', 'weekdays', 'weekends', 'friday']],
  ];
  for (const [daysOfWeek, ids] of cases) {
    const found = searchRepeatEvents(events, { daysOfWeek }, new Map());
    assert.deepEqual(
      found.map(({ id }) => id),
      ids,
      `${daysOfWeek}`,
    );
  }
});

test('sorts events by their end, the latest first, and puts events without an end last', () => {
  // The event without an end comes first here, so the test fails if sorting leaves it in place.
  const ends = { without: null, today: '2026-05-17T18:00:00Z', 'next week': '2026-05-24T18:00:00Z' };
  const events = Object.entries(ends).map(([id, endDate]) => ({ id, endDate }));
  const found = sorted(events, { field: 'endDate', direction: 'desc' });
  assert.deepEqual(
    found.map(({ id }) => id),
    ['next week', 'today', 'without'],
  );
});
