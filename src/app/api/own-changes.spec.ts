import { OwnChanges, withOwnFields } from './own-changes';

const before = { title: 'Friday', city: 'London' };

it.each<{ what: string; read: Partial<typeof before>; becomes: Partial<typeof before> }>([
  { what: 'as it was before', read: before, becomes: { title: 'Saturday', city: 'London' } },
  {
    what: 'as the user has made it',
    read: { ...before, title: 'Saturday' },
    becomes: { ...before, title: 'Saturday' },
  },
  {
    what: 'as others have changed it since',
    read: { ...before, title: 'Sunday' },
    becomes: { ...before, title: 'Sunday' },
  },
  {
    what: 'with what others have changed beside it',
    read: { ...before, city: 'Paris' },
    becomes: { title: 'Saturday', city: 'Paris' },
  },
  { what: 'without the changed field', read: { city: 'London' }, becomes: { city: 'London' } },
])('a record that is read $what', ({ read, becomes }) => {
  expect(withOwnFields(read, before, { title: 'Saturday' })).toStrictEqual(becomes);
});

it('what the user has changed is laid over reads that begin within ten seconds, however long they take', () => {
  vi.useFakeTimers();
  const changes = new OwnChanges<string[]>();
  changes.add((read) => [...read, 'first']);
  vi.advanceTimersByTime(6000);
  changes.add((read) => [...read, 'second']);
  const early = changes.latest();
  vi.advanceTimersByTime(6000);
  expect([early([]), changes.latest()([])]).toEqual([['first', 'second'], ['second']]);
  vi.useRealTimers();
});
