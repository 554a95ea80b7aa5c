import { type CounterTable, capCounter, clearItem, decrementCounter, updateCounter } from './badge-counts';

type Change = Parameters<typeof updateCounter> extends [unknown, ...infer Rest] ? Rest : never;

function after(...changes: Change[]): CounterTable {
  return changes.reduce<CounterTable>((table, change) => updateCounter(table, ...change), {});
}

describe('badge counters', () => {
  it('raises the sum badge with every arrival, and a reset of the sum leaves the others', () => {
    const arrived = after(['notifications', 1], ['notifications', 1]);
    expect(arrived).toEqual({ notifications: { count: 2 }, profile: { count: 2 } });
    expect(updateCounter(arrived, 'profile', 0, true)).toEqual({ notifications: { count: 2 }, profile: { count: 0 } });
  });

  it('leaves the sum badge at one after a reset that counts', () => {
    expect(after(['profile', 5], ['offers', 1, true])).toEqual({ profile: { count: 1 }, offers: { count: 1 } });
  });

  it('never counts below zero', () => {
    expect(after(['bookings', -1])).toEqual({ bookings: { count: 0 } });
    expect(after(['bookings', 1], ['bookings', -1], ['bookings', -1])['bookings']).toEqual({ count: 0 });
    expect(after(['notifications', 1], ['notifications', -3])['notifications']).toEqual({ count: 0 });
  });

  it('counts single items, also one that it meets for the first time while going down', () => {
    const followed = after(['subscriptions', 1, false, 'a'], ['subscriptions', 1, false, 'b']);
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

  it('shows no more on the sum badge than is left after something was seen elsewhere', () => {
    const arrived = after(['messages', 2], ['profile', 0, true], ['notifications', 3], ['messages', 1]);
    const seen = capCounter(capCounter(arrived, 'messages', 0), 'notifications', 5);
    expect(seen).toEqual({ messages: { count: 0 }, notifications: { count: 3 }, profile: { count: 3 } });
  });

  it('takes what an item counted off its counter and off the sum badge', () => {
    const arrived = after(['userEvents', 2, false, 'a'], ['userEvents', 1, false, 'b'], ['messages', 1]);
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
