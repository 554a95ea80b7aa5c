/*
 * Tests how venues, their events and nearby venues are loaded, with the GraphQL client, the place
 * search, the usage counter and the toasts replaced by mocks. The store isn't replaced, so the
 * tests can prepare its lists and read what the service wrote there. Most tests set the answer of
 * `send` or `searchForPlaces`, call one method, and compare its result and the recorded calls.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import type { Entity } from 'app/api/models/entity';
import type { Event } from 'app/api/models/event';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { UsageService } from 'app/core/utils/usage.service';
import { PlacesService } from 'app/search/places/places.service';
import { aMonthAgo } from 'app/shared/event-dates/upcoming';
import { firstValueFrom } from 'rxjs';
import { EntityService } from './entity.service';

/**
 * Has a `publisherId`, because visits are counted only for a venue with an owner.
 */
const venue: Entity = { id: 'blue', publisherId: 'owner', city: 'Cape Town' };
/**
 * When `send` rejects with this, the service's methods see the failure `NETWORK`.
 */
const networkError = { errors: [{ message: 'Network Error' }] };

describe('EntityService', () => {
  const send = vi.fn();
  const addVenueCount = vi.fn();
  const feedback = { showToast: vi.fn(), showLoading: vi.fn(), hideLoading: vi.fn() };
  const searchForPlaces = vi.fn();
  let entities: EntityService;
  let store: StoreService;

  // Turns each recorded call into text such as `blue views`, so that one comparison checks the
  // venue, the kind of count and the order.
  const counted = () => addVenueCount.mock.calls.map(([{ id }, field]) => `${id} ${field}`);
  const toasts = () => feedback.showToast.mock.calls.map(([message]) => message);

  beforeEach(() => {
    // The mocks are created once for the whole suite, so calls and answers from the previous test
    // must be cleared first.
    vi.resetAllMocks();
    vi.spyOn(console, 'error').mockReturnValue();
    // Records into the same mock as `UsageService`, which makes the order of both visible. It
    // records just the first venue of the list.
    const addPlacesImpressions = ([place]: Entity[]) => addVenueCount(place, 'impressions');
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: LoggerService, useValue: { error: () => undefined } },
        { provide: UsageService, useValue: { addVenueCount } },
        { provide: FeedbackService, useValue: feedback },
        { provide: PlacesService, useValue: { searchForPlaces, addPlacesImpressions } },
      ],
    });
    entities = TestBed.inject(EntityService);
    store = TestBed.inject(StoreService);
  });

  it('returns the venue and counts the visit', async () => {
    // The area `na` must come out as null.
    send.mockResolvedValue({ data: { getEntity: { ...venue, area: 'na' } } });
    const found = await firstValueFrom(entities.getEntityWithContent('blue'));
    expect(found).toEqual({ ...venue, area: null });
    // The view is counted first; the other two come from `addPlacesImpressions`, which calls the
    // places service before it counts `seen`.
    expect(counted()).toEqual(['blue views', 'blue impressions', 'blue seen']);
    // Reading a further page of events would send a `filter` too, so this also shows that the
    // venue's own query was the last request.
    expect(send.mock.lastCall![1]).toEqual({ id: 'blue', dateTime: { ge: aMonthAgo() } });
  });

  // One case for each half of the condition in `load`: no `publisherId`, or a reload. The first
  // case leaves `isAgain` undefined, so the default of false applies.
  it.each([
    { name: 'to a venue without an owner', read: { id: 'blue' } },
    { name: 'when the venue is read again', read: venue, isAgain: true },
  ])('counts no visit $name', async ({ read, isAgain }) => {
    send.mockResolvedValue({ data: { getEntity: read } });
    await firstValueFrom(entities.getEntityWithContent('blue', isAgain));
    expect(counted()).toEqual([]);
  });

  // The answers are functions, so that the rejected promise is created only when the service asks.
  // Created in the table, it would be rejected before anything handles it.
  it.each<[string, () => Promise<object>, string?]>([
    ["doesn't exist", () => Promise.resolve({ data: { getEntity: null } })],
    ['was deleted', () => Promise.resolve({ data: { getEntity: { ...venue, status: 'DELETED' } } })],
    ["can't be loaded", () => Promise.reject(networkError), 'NETWORK'],
  ])('returns no venue and counts no visit if the venue %s', async (_, answer, failure) => {
    send.mockImplementation(answer);
    expect(await firstValueFrom(entities.getEntityWithContent('blue'))).toBe(failure ?? null);
    expect(counted()).toEqual([]);
  });

  it.each([
    { name: 'entityEvents', field: 'events', load: 'getUpcomingEvents' },
    { name: 'entityRepeatEvents', field: 'repeatEvents', load: 'getUpcomingRepeatEvents' },
  ] as const)('fills $name page by page', async ({ name, field, load }) => {
    const page = (id: string, nextToken: string | null) => ({
      data: { getEntity: { [field]: { items: [{ id }], nextToken } } },
    });
    // Without a token, the first page has to replace this list, not extend it.
    store.setList(name, { items: [{ id: 'of another venue' }], nextToken: null });
    send.mockResolvedValueOnce(page('a', 'more')).mockResolvedValueOnce(page('b', 'last'));
    expect(await entities[load]('blue')).toBeNull();
    expect(await entities[load]('blue', 'more')).toBeNull();
    send.mockRejectedValue(networkError);
    expect(await entities[load]('blue', 'last')).toBe('NETWORK');
    // The failed third request leaves both pages and the token `last` in place, so the same page
    // can be requested again.
    expect(store.getList(name)).toEqual({ items: [{ id: 'a' }, { id: 'b' }], nextToken: 'last' });
  });

  it("drops a venue's events that arrive after another venue's list was opened", async () => {
    // Resets the list while the request is still pending, as if another list had been opened
    // meanwhile. The event `late` must then not be written.
    send.mockImplementation(async () => {
      await Promise.resolve();
      store.setList('entityEvents', null);
      return { data: { getEntity: { events: { items: [{ id: 'late' }], nextToken: null } } } };
    });
    await entities.getUpcomingEvents('blue');
    expect(store.getList('entityEvents')).toBeNull();
  });

  it("finds the owner's other venues", async () => {
    send.mockResolvedValueOnce({ data: { getPublisher: { entities: { items: [venue, { id: 'red' }] } } } });
    expect(await entities.getOtherVenuesFromPublisher('owner', venue)).toEqual([{ id: 'red' }]);
    send.mockRejectedValueOnce(networkError);
    // A failure becomes null through `orNull`, and the optional chaining turns that into
    // undefined, unlike an empty list, which means that there are no other venues.
    expect(await entities.getOtherVenuesFromPublisher('owner', venue)).toBeUndefined();
  });

  it('finds nearby venues, without the venue itself and those already shown', async () => {
    const location = { lat: -33.9, lon: 18.4 };
    const bar = { ...venue, location, area: 'Gardens', categories: ['Drinks', 'Wine Bars'] };
    // Of these three, `blue` is the venue itself and `shown` is in the list to leave out, so only
    // `new` remains and is counted.
    searchForPlaces.mockResolvedValue({ items: ['blue', 'shown', 'new'].map((id) => ({ id })), nextToken: null });
    const found = await entities.getRelatedPlacesList(bar, 'OPEN', [{ id: 'shown' }, { id: 'too' }]);
    expect(found).toEqual([{ id: 'new' }]);
    expect(counted()).toEqual(['new impressions', 'new seen']);
    const [inputs, sort, , limit, silent] = searchForPlaces.mock.lastCall!;
    // With a location, the area `Gardens` and the city are dropped and the search goes by
    // distance. Of the categories, only `Drinks` is kept.
    expect(inputs).toMatchObject({ location, area: null, city: null, km: 3, categories: ['Drinks'] });
    expect([sort, limit, silent]).toEqual([{ field: 'location', direction: 'asc' }, 7, true]);
  });

  it("finds nearby venues by the weekday and hours in the venue's time zone", async () => {
    vi.useFakeTimers({ now: new Date('2026-05-14T23:00-04:00') }); // Thursday in New York, but already Friday in London
    const openHours = { thursday: { open: 18, close: 20 }, friday: { open: 12, close: 15 } };
    const bar = { ...venue, openHours, location: { lat: 40.73, lon: -73.99 } };
    searchForPlaces.mockResolvedValue({ items: [], nextToken: null });
    for (const kind of ['BEFORE', 'OPEN'] as const) await entities.getRelatedPlacesList(bar, kind);
    // Restored before the comparison, so that a failing one can't leave the clock faked for later
    // tests.
    vi.useRealTimers();
    // `BEFORE` looks for places that open from 13 to 17, which is five hours to one hour before
    // this venue opens at 18. `OPEN` looks for places that close between the current hour, 23, and
    // 24. Taking the day from London's clock would give `friday` in both.
    expect(searchForPlaces.mock.calls.map(([{ dayFilter }]) => dayFilter)).toEqual([
      { day: 'thursday', type: 'open', gte: 13, lte: 17 },
      { day: 'thursday', type: 'close', gte: 23, lte: 24 },
    ]);
  });

  it('finds nothing nearby if the search is refused or hours are unknown, but reports a network failure', async () => {
    // Only the first search answers `NETWORK`; later ones answer `ERROR`, which the service turns
    // into an empty list.
    searchForPlaces.mockResolvedValueOnce('NETWORK').mockResolvedValue('ERROR');
    expect(await entities.getRelatedPlacesList(venue, 'OPEN')).toBe('NETWORK');
    expect(await entities.getRelatedPlacesList(venue, 'OPEN')).toEqual([]);
    expect(await entities.getRelatedPlacesList(venue, 'BEFORE')).toEqual([]);
    // The third call makes no search: for `BEFORE`, a venue without opening hours yields no range
    // of hours.
    expect(searchForPlaces).toHaveBeenCalledTimes(2);
  });

  // A venue has no `entity` of its own, so its date is never compared. The years 2020 and 2999
  // keep the other cases clearly in the past and the future.
  it.each([
    ['a venue', venue, []],
    ['an event that has begun', { entity: venue, startDate: '2020-01-01T20:00:00Z' }, []],
    [
      'an event in the future',
      { entity: venue, startDate: '2999-01-01T20:00:00Z' },
      ['This event has not started yet. You can check in once it starts'],
    ],
  ])('checks in to %s', async (_, item, said) => {
    await entities.checkIn(item as Entity | Event);
    expect(toasts()).toEqual(said);
    // The overlay must be hidden in every case, also when a toast follows.
    expect(feedback.hideLoading).toHaveBeenCalledAfter(feedback.showLoading);
  });
});
