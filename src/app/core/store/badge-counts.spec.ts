/*
 * Checks the functions that compute the badge numbers. The cases build a table with `after`, which
 * applies a series of updates to an empty table, and then compare it, or what a further function
 * makes of it, with the expected numbers.
 */
import { type CounterTable, capCounter, clearItem, decrementCounter, updateCounter } from './badge-counts';

/**
 * The arguments of `updateCounter` without the table, so that a change can be written as a tuple
 * of name, delta, reset and item id.
 */
type Change = Parameters<typeof updateCounter> extends [unknown, ...infer Rest] ? Rest : never;

function after(...changes: Change[]): CounterTable {
  return changes.reduce<CounterTable>((table, change) => updateCounter(table, ...change), {});
}

describe('badge counters', () => {
  it('adds each arrival to the sum badge, whose reset leaves the other badges as they are', () => {
    const arrived = after(['notifications', 1], ['notifications', 1]);
    expect(arrived).toEqual({ notifications: { count: 2 }, profile: { count: 2 } });
    expect(updateCounter(arrived, 'profile', 0, true)).toEqual({ notifications: { count: 2 }, profile: { count: 0 } });
  });

  it('sets the sum badge to one when another counter is reset to a positive number', () => {
    // Without the reset flag, the sum would become 5 + 1 = 6. With it, the earlier 5 is dropped.
    expect(after(['profile', 5], ['offers', 1, true])).toEqual({ profile: { count: 1 }, offers: { count: 1 } });
  });

  it('never counts below zero', () => {
    // A negative delta doesn't touch the sum badge, so no "profile" entry appears.
    expect(after(['bookings', -1])).toEqual({ bookings: { count: 0 } });
    expect(after(['bookings', 1], ['bookings', -1], ['bookings', -1])['bookings']).toEqual({ count: 0 });
    expect(after(['notifications', 1], ['notifications', -3])['notifications']).toEqual({ count: 0 });
  });

  it('counts single items, and starts an unknown item at zero when counting down', () => {
    const followed = after(['subscriptions', 1, false, 'a'], ['subscriptions', 1, false, 'b']);
    // Counting down lowers "subscriptions" from 2 to 1 but leaves the sum at 2. The unknown "c" is
    // added with max(-1, 0) = 0.
    expect(updateCounter(followed, 'subscriptions', -1, false, 'c')).toEqual({
      subscriptions: {
        count: 1,
        items: [
          { id: 'a', count: 1 },
          { id: 'b', count: 1 },
          { id: 'c', count: 0 },
        ],
      },
      profile: { count: 2 },
    });
  });

  it('forgets the items when the whole counter is reset', () => {
    expect(after(['offers', 1, false, 'a'], ['offers', 0, true])['offers']).toEqual({ count: 0 });
  });

  it('lowers the sum badge to the total of all counters when one of them is capped', () => {
    // This gives messages 3, notifications 3 and a sum of 4, because the sum was reset after the
    // first two messages. Capping messages at 0 leaves 3 in the other counters, so the sum drops
    // from 4 to 3.
    const arrived = after(['messages', 2], ['profile', 0, true], ['notifications', 3], ['messages', 1]);
    const seen = capCounter(capCounter(arrived, 'messages', 0), 'notifications', 5);
    expect(seen).toEqual({ messages: { count: 0 }, notifications: { count: 3 }, profile: { count: 3 } });
  });

  it('clearItem subtracts the count of an item from its counter and from the sum badge', () => {
    const arrived = after(['userEvents', 2, false, 'a'], ['userEvents', 1, false, 'b'], ['messages', 1]);
    // The sum starts at 4. Clearing "a" takes 2 from "userEvents", which leaves 1 + 1 = 2 for the
    // sum. The unknown item changes nothing.
    const seen = clearItem(clearItem(arrived, 'userEvents', 'a'), 'userEvents', 'unknown');
    expect(seen).toMatchObject({
      userEvents: { count: 1, items: [{ count: 0 }, { count: 1 }] },
      profile: { count: 2 },
    });
  });

  it('decrements one counter and touches neither the sum nor the items', () => {
    const table = after(['offers', 1, false, 'a']);
    expect(decrementCounter(table, 'offers', -1)).toEqual({ ...table, offers: { ...table['offers'], count: 0 } });
  });
});
