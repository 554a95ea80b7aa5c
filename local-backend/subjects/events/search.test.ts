import assert from 'node:assert/strict';
import { test } from 'node:test';
import { searchRepeatEvents } from './search.ts';

test('repeat events are found by any of the days on which they happen', () => {
  const events = Object.entries({ daily: [7], weekdays: [8], weekends: [9], friday: [5], 'now and then': [-1] }).map(
    ([id, daysOfWeek]) => ({ id, daysOfWeek, status: 'ACTIVE' }),
  );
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
