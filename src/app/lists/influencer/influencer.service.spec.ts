/*
 * Tests which lists a reader gets from InfluencerService, and how often their places are counted
 * as viewed. The real service and store run against a fake GraphqlClient, whose `send` gives out
 * queued answers in the order of the requests: first the list, then its author if the service
 * needs to ask for them. The tests set the reader in the store before they request a list.
 */
import { TestBed } from '@angular/core/testing';
import { ErrorType } from 'app/api/error-type';
import { GraphqlClient } from 'app/api/graphql-client';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { StoreService } from 'app/core/store/store.service';
import { UsageService } from 'app/core/utils/usage.service';
import { InfluencerService, NO_LONGER_PUBLIC } from './influencer.service';

const send = vi.fn();
const addVenueCount = vi.fn();
let influencers: InfluencerService;

/**
 * A place in a list wraps the venue in `entity`; views are counted for the entity, not for the
 * wrapper.
 */
const place = (id: string) => ({ id, entity: { id, title: id } });
const list = (id: string, ...places: object[]) => ({ id, collectionLink: { items: places, nextToken: null } });

beforeEach(() => {
  // Drops answers that a test has queued but not used, and the recorded calls. Otherwise they
  // would leak into the next test. The console is silenced afterwards, because the reset would
  // undo that.
  vi.resetAllMocks();
  vi.spyOn(console, 'error').mockReturnValue();
  TestBed.configureTestingModule({
    providers: [
      { provide: AnalyticsService, useValue: { trackEvent: () => undefined } },
      { provide: UsageService, useValue: { addVenueCount } },
      { provide: GraphqlClient, useValue: { send } },
    ],
  });
  influencers = TestBed.inject(InfluencerService);
  // Makes the reader a guest unless a test signs somebody in. The check for the reader's own lists
  // awaits this key.
  TestBed.inject(StoreService).setKey('authenticated', false);
});

// The list "empty" has no places, so its `venueCount` is falsy and it is dropped. The page's token
// must survive the filtering, or the following pages couldn't be loaded.
it('leaves out an influencer’s lists without places', async () => {
  const items = [list('bars', place('1')), list('empty')];
  send.mockResolvedValueOnce({ data: { searchPlaceCollections: { items, nextToken: '2' } } });
  const page = await influencers.getUserLists('mila');
  expect(page).toEqual({ items: [expect.objectContaining({ id: 'bars', venueCount: 1 })], nextToken: '2' });
});

// Each place is counted twice, as "impressions" and as "seen". Places 1 and 2 make four calls;
// "gone" has no entity and is skipped.
it.each([
  {
    name: 'a list',
    found: list('bars', place('1'), { id: 'gone', entity: null }, place('2')),
    title: 'bars',
    counted: 4,
  },
  { name: 'no deleted list', found: { ...list('bars', place('1')), status: 'DELETED' }, title: null, counted: 0 },
  { name: 'no missing list', found: null, title: null, counted: 0 },
])('returns $name, and counts $counted views of places', async ({ found, title, counted }) => {
  send.mockResolvedValueOnce({ data: { getPlaceCollection: found } });
  expect(await influencers.getListById('bars')).toEqual(title && expect.objectContaining({ id: title }));
  expect(addVenueCount).toHaveBeenCalledTimes(counted);
});

it.each([
  { who: 'a guest', isHidden: true },
  { who: 'a stranger', userId: 'eve', isHidden: true },
  { who: 'a stranger who listens to its podcast', userId: 'eve', isOfPodcast: true, isHidden: false },
  { who: 'its author, who has left it', userId: 'mila', isHidden: false },
  { who: 'a friend who is a member', userId: 'ben', isHidden: false },
  { who: 'a stranger if it was never public', userId: 'eve', isPublic: null, isHidden: false },
])('hides a list that is not public from $who: $isHidden', async (reader) => {
  // The default applies to undefined only, so the row with null keeps its null.
  const { userId, isOfPodcast, isPublic = 'false', isHidden } = reader;
  const users = { items: [{ user: { id: 'ben' } }], nextToken: null };
  const record = { ...list('bars', place('1')), userId: 'mila', isPublic, users };
  send.mockResolvedValueOnce({ data: { getPlaceCollection: record } });
  // A standing answer instead of a queued one, because not every row asks for the author: when
  // mila is signed in, she is taken from the store.
  send.mockResolvedValue({ data: { getUser: { id: 'mila', isInfluencer: 'true' } } });
  const store = TestBed.inject(StoreService);
  store.setKey('authenticated', !!userId);
  store.setObject('currentUser', userId ? { id: userId } : null);
  const answer = await influencers.getListById('bars', { isOfPodcast });
  expect(answer).toEqual(isHidden ? NO_LONGER_PUBLIC : expect.objectContaining({ id: 'bars' }));
  // A hidden list returns before the counting; a shown one has a single place, counted twice.
  expect(addVenueCount).toHaveBeenCalledTimes(isHidden ? 0 : 2);
});

it.each([
  {
    name: 'returns it if no influencer wrote it',
    author: { id: 'mila', isInfluencer: null },
    answer: expect.objectContaining({ isPublic: null }),
  },
  { name: 'hides it if its author was deleted', author: { id: 'mila', status: 'DELETED' }, answer: NO_LONGER_PUBLIC },
  { name: 'hides it if its author is missing', author: null, answer: NO_LONGER_PUBLIC },
  { name: 'fails if its author fails to load', author: undefined, answer: ErrorType.NETWORK },
])('for a list marked as not public, $name', async ({ author, answer }) => {
  const record = { ...list('bars', place('1')), userId: 'mila', isPublic: 'false' };
  send.mockResolvedValueOnce({ data: { getPlaceCollection: record } });
  // An undefined author stands for a failed request. The service then can't tell whether "false"
  // means withdrawn, so the guest gets the network error instead of NO_LONGER_PUBLIC.
  if (author === undefined) send.mockRejectedValueOnce({ errors: [{ message: 'Network Error' }] });
  else send.mockResolvedValueOnce({ data: { getUser: author } });
  expect(await influencers.getListById('bars')).toEqual(answer);
});
