/*
 * Checks how a user's own change is merged into records read from the backend, first by comparing
 * field values, then by the age of the change on a fake clock.
 */
import { OwnChanges, withOwnFields } from './own-changes';

const before = { title: 'Friday', city: 'London' };

it.each<{ what: string; read: Partial<typeof before>; becomes: Partial<typeof before> }>([
  { what: 'applies the change to a stale record', read: before, becomes: { title: 'Saturday', city: 'London' } },
  {
    what: 'keeps a record that includes the change',
    read: { ...before, title: 'Saturday' },
    becomes: { ...before, title: 'Saturday' },
  },
  {
    what: 'keeps another user’s newer change',
    read: { ...before, title: 'Sunday' },
    becomes: { ...before, title: 'Sunday' },
  },
  {
    what: 'changes one field, and keeps the others',
    read: { ...before, city: 'Paris' },
    becomes: { title: 'Saturday', city: 'Paris' },
  },
  { what: 'skips a field that the record lacks', read: { city: 'London' }, becomes: { city: 'London' } },
])('withOwnFields $what', ({ read, becomes }) => {
  // The strict comparison also fails on a key that holds undefined, so the last case proves that
  // `title` stays absent.
  expect(withOwnFields(read, before, { title: 'Saturday' })).toStrictEqual(becomes);
});

it('OwnChanges applies a change to reads that start within ten seconds of it, however long they take', () => {
  vi.useFakeTimers();
  const changes = new OwnChanges<string[]>();
  changes.add((read) => [...read, 'first']);
  vi.advanceTimersByTime(6000);
  changes.add((read) => [...read, 'second']);
  const early = changes.latest();
  vi.advanceTimersByTime(6000);
  // At 12 s the first change is too old for a new call, but `early`, made at 6 s, still holds
  // both.
  expect([early([]), changes.latest()([])]).toEqual([['first', 'second'], ['second']]);
  vi.useRealTimers();
});
