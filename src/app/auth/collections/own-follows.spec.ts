/*
 * Calls `listed` with the follows from a response and, where it matters, those shown before, and
 * compares the resulting ids in order.
 */
import type { Subscriber } from 'app/api/models/subscriber';
import { ownFollows } from './own-follows';

const listed = (follows: Subscriber[], shown: Subscriber[] = []) =>
  ownFollows.listed!(follows, shown).map(({ id }) => id);

it('own follows leave out deleted venues and promoters', () => {
  const [open, gone] = [{ status: 'ACTIVE' }, { status: 'DELETED' }] as const;
  const follows = [
    { id: 'venue', entity: open, publisher: null },
    { id: 'deleted venue', entity: gone, publisher: null },
    { id: 'promoter', entity: null, publisher: open },
    { id: 'deleted promoter', entity: null, publisher: gone },
    { id: 'without details', entityId: '42' },
  ];
  expect(listed(follows)).toEqual(['venue', 'promoter', 'without details']);
});

it('own follows include a new one that the backend doesn’t list yet', () => {
  const made = { id: 'new', status: 'PENDING' } as const;
  // The pending follow comes first. "a" appears once, because `shown` adds nothing but pending
  // follows that the response lacks.
  expect(listed([{ id: 'a' }], [made, { id: 'a' }])).toEqual(['new', 'a']);
  // Now the response contains "new", so the copy from `shown` is dropped and there is no
  // duplicate.
  expect(listed([{ id: 'new' }, { id: 'a' }], [made, { id: 'a' }])).toEqual(['new', 'a']);
  // The saved copy may contain a follow that was being created when the app was closed. It is unknown whether that
  // worked.
  expect(listed([made, { id: 'a' }])).toEqual(['a']);
});
