/*
 * Tests how places are added to, removed from and changed in Ann's lists, with the real store and
 * list services on top of a fake `GraphqlClient`. A test puts a list into the store with `open`,
 * programs the replies of `send`, and calls the service with its own copy of the list. It then
 * checks the returned value, the list in the store, the counts, the toasts or the variables of the
 * last request. Replies hold the results of several requests at once, so one mocked value can
 * answer both a read and the write after it.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import type { Entity } from 'app/api/models/entity';
import type { PlaceCollectionEntity } from 'app/api/models/place-collection';
import { UserCollectionsService } from 'app/auth/collections/user-collections.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { UsageService } from 'app/core/utils/usage.service';
import { withoutPlace } from './own-list';
import { ownLists } from './own-lists';
import { PlacesInListsService } from './places-in-lists.service';
import { type Change, OpenLists } from './saved-places/open-lists.service';

/** The backend's responses when Ann adds a place. After she loaded the list, Ben joined it and added `places`. */
const added = (...places: { entityId: string; orderIndex: number }[]) => ({
  data: {
    getPlaceCollection: { owners: ['ann', 'ben'], collectionLink: { items: places, nextToken: null } },
    createPlaceCollectionEntity: { id: 'new' },
  },
});
const bar = { id: 'bar', title: 'The Blue Room' };
/**
 * An entry and its venue get the same id, so the venue ids from `listed` can be compared with the
 * ids passed here. Without arguments, this is an empty last page.
 */
const places = (...entries: [id: string, orderIndex: number][]) => ({
  items: entries.map(([id, orderIndex]) => ({ id, orderIndex, entity: { id } })),
  nextToken: null,
});

describe('PlacesInListsService', () => {
  const showToast = vi.fn<(message: string) => void>();
  const addCountToItem = vi.fn();
  const send = vi.fn();
  let store: StoreService;
  let service: PlacesInListsService;

  // Makes a list Ann's only membership in the store, replacing the one of an earlier call. The
  // membership id `ann#friday` has to match the id that `updateListInStore` builds from the
  // current user and the list.
  const open = (collectionLink = places()) => {
    const list = { id: 'friday', collectionLink };
    store.setList('userPlacesLists', { items: [{ id: 'ann#friday', listId: 'friday', list }], nextToken: null });
    return list;
  };
  // Reads the store rather than the object returned by `open`, since the service puts an updated
  // list there.
  const listed = () =>
    store.getList('userPlacesLists')!.items[0].list!.collectionLink!.items.map(({ entity }) => entity!.id);
  // Adding a place also counts `placesAddedToListCount` for the user, so the calls are filtered by
  // field.
  const venueCounts = () => addCountToItem.mock.calls.filter(([, field]) => field === 'venueCount');

  beforeEach(() => {
    // The mocks are created once for all tests, so without this, calls and programmed replies
    // would carry over to the next test.
    vi.resetAllMocks();
    vi.spyOn(console, 'error').mockReturnValue();
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: UsageService, useValue: { addCountToItem, addVenueCount: () => undefined } },
        { provide: FeedbackService, useValue: { showToast } },
      ],
    });
    store = TestBed.inject(StoreService);
    service = TestBed.inject(PlacesInListsService);
    // Without a user, `countAdded` would skip the user's count, and `updateListInStore` would
    // build an id that matches no membership.
    store.setObject('currentUser', { id: 'ann' });
  });

  // The loaded list has a place at 3 in both cases, but only the backend's places count. With none
  // stored, the index is max(-1) + 1 = 0, not 4; with 8 and 3 stored, it is 8 + 1 = 9.
  it.each([
    { stored: [], orderIndex: 0 },
    { stored: [8, 3], orderIndex: 9 },
  ])('adds a new place at the end, at $orderIndex, for all members', async ({ stored, orderIndex }) => {
    send.mockResolvedValue(added(...stored.map((index) => ({ entityId: `${index}`, orderIndex: index }))));
    const entry = (await service.addToList(open(places(['3', 3])), bar)) as PlaceCollectionEntity;
    expect(entry).toMatchObject({ id: 'new', orderIndex, entity: bar });
    // The list from `open` has no owners, so Ben can only come from the backend's reply.
    expect(send.mock.lastCall![1]).toMatchObject({ input: { owners: ['ann', 'ben'], usersVisited: [], orderIndex } });
    expect(listed().at(-1)).toBe('bar');
    expect(venueCounts()).toEqual([['friday', 'venueCount', 1, 'PlaceCollection']]);
    expect(showToast.mock.calls[0][0]).toBe('Added The Blue Room!');
  });

  it('keeps a new place when a stale response with the lists arrives', async () => {
    const list = open();
    // The state without the new place, which the late reply returns below.
    const before = store.getList('userPlacesLists');
    let answer: (reply: object) => void;
    const lists = new Promise((resolve) => (answer = resolve));
    // Only the request for the lists has to wait. The requests made while adding are answered at
    // once.
    send.mockImplementation(async (document: string) => (document.includes('getUser(') ? lists : added()));
    // This read has to start before the place is added and end after it, otherwise its reply
    // wouldn't be stale.
    const reading = TestBed.inject(UserCollectionsService).read(ownLists);
    await service.addToList(list, bar);
    answer!({ data: { getUser: { lists: before } } });
    await reading;
    expect(listed()).toEqual(['bar']);
  });

  it('shows a toast if a place is already in the list, maybe added by a friend, or could not be saved', async () => {
    expect(await service.addToList(open(places(['bar', 0])), bar)).toBeNull();
    expect(send).not.toHaveBeenCalled();
    // The loaded list is empty this time, so the place is only found in the backend's reply, after
    // a request.
    send.mockResolvedValue(added({ entityId: 'bar', orderIndex: 0 }));
    expect(await service.addToList(open(), bar)).toBeNull();
    send.mockRejectedValue({ errors: [{ message: 'Not allowed' }] });
    expect(await service.addToList(open(), bar)).toBeNull();
    expect(showToast.mock.calls.map(([message]) => message)).toEqual([
      'You have already added The Blue Room to this list!',
      'You have already added The Blue Room to this list!',
      "We couldn't add this place to your list. Try again shortly.",
    ]);
    // None of the three attempts may change the list in the store or its count.
    expect([listed(), venueCounts()]).toEqual([[], []]);
  });

  it('adds a removed place again at the end, even if the loaded list is stale', async () => {
    const list = open(places(['friday#bar', 0]));
    const { ownChanges } = TestBed.inject(OpenLists).of('friday');
    // Records the removal as Ann's own change. `createSharedEntry` applies it to the backend's
    // reply, which still contains the place; otherwise the venue would count as already added.
    ownChanges.add((read) => read && withoutPlace(read, 'friday#bar'));
    send.mockImplementation(async (document: string, { input }: { input?: object }) => ({
      data: {
        getPlaceCollection: { collectionLink: { items: [{ id: 'friday#bar', entityId: 'bar', orderIndex: 0 }] } },
        createPlaceCollectionEntity: input,
      },
    }));
    // Passes a copy without loaded places, so the outcome depends on the reply and the own changes
    // alone.
    const add = async (venue: Entity) =>
      (await service.addToList({ ...list, collectionLink: null }, venue))?.orderIndex;
    // The calls run one after the other. The club gets 0, as no place is left after the removal.
    // The reply never contains the club, so the 1 for the bar shows that the first addition was
    // recorded as an own change.
    expect([await add({ id: 'club' }), await add(bar)]).toEqual([0, 1]);
  });

  it.each([
    { name: 'removes a place after a lost response', record: null, isRemoved: true },
    { name: 'keeps a place that was not deleted', record: { id: 'a' }, isRemoved: false },
  ])('$name', async ({ record, isRemoved }) => {
    // The deletion fails with a network error, which leaves open whether it took effect. The
    // record read afterwards decides: null means that the place is gone.
    send
      .mockRejectedValueOnce({ errors: [{ message: 'Network Error' }] })
      .mockResolvedValue({ data: { getPlaceCollectionEntity: record } });
    expect(await service.removeFromList(open(places(['a', 0])), { id: 'a' })).toBe(isRemoved);
    expect(listed()).toEqual(isRemoved ? [] : ['a']);
    expect(venueCounts()).toHaveLength(isRemoved ? 1 : 0);
    expect(showToast).toHaveBeenCalledTimes(isRemoved ? 0 : 1);
  });

  it.each([
    { hasVisited: true, visitors: ['ben', 'ann'] },
    { hasVisited: false, visitors: ['ben'] },
  ])('saves whether Ann has visited a place ($hasVisited), and keeps Ben’s visit', async ({ hasVisited, visitors }) => {
    // Ann is among the stored visitors in both cases, so marking the place again must not list her
    // twice.
    send.mockResolvedValue({ data: { getPlaceCollectionEntity: { usersVisited: ['ann', 'ben'] } } });
    const change = (await service.saveVisit('a', 'ann', hasVisited)) as Change;
    // The service returns a function instead of a list, and the caller applies it to its own copy.
    expect(change(open(places(['a', 0]))).collectionLink!.items[0].usersVisited).toEqual(visitors);
    expect(send.mock.lastCall![1]).toEqual({ input: { id: 'a', usersVisited: visitors } });
  });

  it.each([
    { failure: 'Network Error', isSaved: true },
    { failure: 'Validation failed', isSaved: false },
  ])('saves a change with a second request after "$failure": $isSaved', async ({ failure, isSaved }) => {
    // After the first write fails, the place is read and still exists. Only a network error leads
    // to a second write; a validation error would just occur again.
    send
      .mockRejectedValueOnce({ errors: [{ message: failure }] })
      .mockResolvedValue({ data: { getPlaceCollectionEntity: { id: 'a' }, updatePlaceCollectionEntity: { id: 'a' } } });
    expect(!!(await service.changePlace('a', { orderIndex: 2 }))).toBe(isSaved);
  });
});
