import type { Subscriber } from 'app/api/models/subscriber';
import { ownFollows } from './own-follows';

const listed = (follows: Subscriber[], shown: Subscriber[] = []) =>
  ownFollows.listed!(follows, shown).map(({ id }) => id);

it('are those of venues and promoters that are still there', () => {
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

it('hold one that is being made, which the backend does not know of yet', () => {
  const made = { id: 'new', status: 'PENDING' } as const;
  expect(listed([{ id: 'a' }], [made, { id: 'a' }])).toEqual(['new', 'a']);
  expect(listed([{ id: 'new' }, { id: 'a' }], [made, { id: 'a' }])).toEqual(['new', 'a']);
  // The phone's copy of an earlier run
  expect(listed([made, { id: 'a' }])).toEqual(['a']);
});
