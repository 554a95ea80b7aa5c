/*
 * Checks which event nextFirst moves to the top at different times of day, and that the others
 * keep their order.
 */
import { whenIs } from 'app/shared/event-dates/when-is';
import { nextFirst } from './next-first';

// Breakfast starts at 10:00 and stays first until three hours later: at 12:30 it still leads, at
// 13:30 the party does. At 00:30 the party began two and a half hours ago, so it still comes
// before the walk.
it.each([
  ['2026-07-03T23:00', 'breakfast party walk'],
  ['2026-07-04T12:30', 'breakfast party walk'],
  ['2026-07-04T13:30', 'party breakfast walk'],
  ['2026-07-04T23:50', 'party breakfast walk'],
  ['2026-07-05T00:30', 'party breakfast walk'],
])('nextFirst at %s returns the order "%s"', (now, order) => {
  const at = (id: string, date: string) => ({ id, when: whenIs({ startDate: date })! });
  const events = [at('breakfast', '2026-07-04T10:00'), at('party', '2026-07-04T22:00'), at('walk', '2026-07-05T10:00')];
  const ids = nextFirst(events, new Date(now)).map(({ id }) => id);
  expect(ids.join(' ')).toBe(order);
});

it('nextFirst skips an event that no longer takes place on its date', () => {
  const now = new Date('2026-07-04T12:30');
  const [quiz, party] = ['2026-07-04T18:00', '2026-07-04T22:00'].map((startDate) => whenIs({ startDate })!);
  const events = [{ when: { ...quiz, hasChanged: true } }, { when: party }];
  expect(nextFirst(events, now)[0].when).toBe(party);
});
