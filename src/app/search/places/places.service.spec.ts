/*
 * Runs the real `PlacesService` and `StoreService` against a fake `GraphqlClient`, whose `send`
 * plays the backend. Each test queues replies in the order in which the service will request them,
 * runs searches, and then checks the inputs sent, the store's list `places` and the venues
 * counted. The number of venues in a reply matters: for a search with a radius, a first page with
 * fewer than 15 venues, or than the limit if there is one, triggers a second request.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import type { PagedList } from 'app/api/models/paged-list';
import type { SearchPlacesInput } from 'app/api/models/search-inputs';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { UsageService } from 'app/core/utils/usage.service';
import { CategoriesService } from '../categories/categories.service';
import type { ListedPlace } from './listed-place';
import { PlacesService } from './places.service';

/**
 * The ids depend only on prefix and position, so two replies with the same prefix contain the same
 * venues. Use different prefixes where a test has to tell pages or searches apart.
 */
const venues = (count: number, prefix = 'venue') =>
  Array.from({ length: count }, (_, i) => ({ id: `${prefix}-${i}`, publisherId: 'p' }));

describe('PlacesService', () => {
  const send = vi.fn();
  const addVenueCount = vi.fn();
  const showToast = vi.fn();
  let places: PlacesService;
  let store: StoreService;

  const reply = (items: object[], nextToken: string | null = null) => ({
    data: { searchElasticPlaces: { items, nextToken } },
  });
  // Reads the `input` variable from the second argument of each call to `send`, in the order of
  // the requests.
  const inputs = () => send.mock.calls.map(([, { input }]) => input as SearchPlacesInput);
  // Undefined while the store has no list, which differs from an empty array for a search without
  // results.
  const shown = () => store.getList('places')?.items.map(({ id }) => id);

  beforeEach(() => {
    // Has to come before the spies and replies below, because it also removes replies that an
    // earlier test queued and never used.
    vi.resetAllMocks();
    vi.spyOn(console, 'error').mockReturnValue();
    vi.spyOn(Math, 'random').mockReturnValue(0); // shuffles two venues into the other order
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: AnalyticsService, useValue: { trackEvent: () => undefined } },
        { provide: LoggerService, useValue: { error: () => undefined } },
        { provide: CategoriesService, useValue: { getCategoryImage: () => 'bars.jpg' } },
        { provide: UsageService, useValue: { addVenueCount } },
        { provide: FeedbackService, useValue: { showToast } },
      ],
    });
    places = TestBed.inject(PlacesService);
    store = TestBed.inject(StoreService);
  });

  // Only the first page is shuffled, hence `a-1` before `a-0`, while the next page is appended as
  // it came. The searches have no radius, so even a page of two venues leads to no second request.
  it('shows the first page, adds the next and counts each venue', async () => {
    send.mockResolvedValueOnce(reply(venues(2, 'a'), 'more')).mockResolvedValueOnce(reply(venues(1, 'b')));
    await places.searchForPlaces({ city: 'Cape Town' });
    await places.searchForPlaces({ city: 'Cape Town' }, null, 'more');
    expect(shown()).toEqual(['a-1', 'a-0', 'b-0']);
    expect(addVenueCount).toHaveBeenCalledTimes(3);
    expect(inputs().map(({ sort, limit }) => [sort?.field, limit])).toEqual([
      ['score', 20],
      ['score', 20],
    ]);
  });

  it.each([
    { asked: 'price', order: ['venue-0', 'venue-1'] },
    { asked: 'score', order: ['venue-1', 'venue-0'] },
  ] as const)('shuffles venues if they are sorted by score, but not by price: $asked', async ({ asked, order }) => {
    send.mockResolvedValue(reply(venues(2)));
    await places.searchForPlaces({ city: 'Cape Town' }, { field: asked, direction: 'desc' });
    expect(shown()).toEqual(order);
  });

  // With a radius of 5 km, 14 venues are fewer than the 15 wanted, so the service asks again with
  // 5 + 3 = 8 km and shows that reply instead, even though it has just 3 venues. In the last case
  // the limit of 16 takes the place of 15, so 15 venues are too few. The wider request then fails,
  // and both the first reply and the radius of 5 km remain.
  it.each([
    {
      name: 'searches further after 14 venues',
      found: 14,
      limit: undefined,
      second: reply(venues(3)),
      radii: [5, 8],
      kept: 3,
      further: 8,
    },
    {
      name: 'searches no further after 15 venues',
      found: 15,
      limit: undefined,
      second: undefined,
      radii: [5],
      kept: 15,
      further: 5,
    },
    {
      name: 'keeps the venues if searching on fails',
      found: 15,
      limit: 16,
      second: { errors: [{ message: 'Network Error' }] },
      radii: [5, 8],
      kept: 15,
      further: 5,
    },
  ])('around a point, $name', async ({ found, limit, second, radii, kept, further }) => {
    send.mockResolvedValueOnce(reply(venues(found)));
    if (second) send.mockImplementationOnce(() => ('errors' in second ? Promise.reject(second) : second));
    await places.searchForPlaces({ km: 5, location: { lat: 0, lon: 0 } }, undefined, undefined, limit);
    expect(inputs().map(({ filter }) => filter?.km)).toEqual(radii);
    expect(shown()).toHaveLength(kept);

    // A further page uses the radius that the first page ended with, not the 5 km passed in. It is
    // never widened, even when empty, so the last recorded input belongs to this request.
    send.mockResolvedValue(reply([]));
    await places.searchForPlaces({ km: 5, location: { lat: 0, lon: 0 } }, undefined, 'more', limit);
    expect(inputs().at(-1)?.filter?.km).toBe(further);
  });

  // By the calendar the second search falls on Friday, 00:01 in New York. It still asks for
  // Thursday: a further page takes the moment when its search began, and the hours before 6 count
  // as the previous day.
  it('searches by the weekday in the chosen city, and keeps it for further pages', async () => {
    vi.useFakeTimers({ now: new Date('2026-05-14T23:59-04:00') });
    store.setObject('city', { title: 'New York', location: { lat: 40.73, lon: -73.99 } });
    send.mockResolvedValue(reply(venues(15), 'more'));
    const late = { city: 'New York', dayFilter: { day: 'today', gte: 1, lte: 6, type: 'close' as const } };
    await places.searchForPlaces(late);
    vi.setSystemTime(new Date('2026-05-15T00:01-04:00'));
    await places.searchForPlaces(late, null, 'more');
    // Restores the clock before the check, so that a failed expectation doesn't leave the fake
    // time to later tests.
    vi.useRealTimers();
    expect(inputs().map(({ filter }) => filter?.dayFilter?.day)).toEqual(['thursday', 'thursday']);
  });

  it('provides the nearest venues while it searches a larger area', async () => {
    const nearest = () => places.nearest().map(({ id }) => id);
    const seen: unknown[] = [];
    // Notes what `nearest` holds at the moment of each request. The push comes first, so a length
    // of 1 means the first request, which gets 2 venues and thereby causes the wider search.
    send.mockImplementation(async () => {
      seen.push(nearest());
      return reply(venues(seen.length === 1 ? 2 : 3));
    });
    await places.searchForPlaces({ km: 5, location: { lat: 0, lon: 0 } });
    // If the user sorts by price, don't show the nearest venues in advance: the complete results may have another
    // order, and the rows would move under the user's finger.
    await places.searchForPlaces({ km: 5, location: { lat: 0, lon: 0 } }, { field: 'price', direction: 'asc' });
    expect(seen).toEqual([[], ['venue-0', 'venue-1'], [], []]);
    expect(shown()).toHaveLength(3);
  });

  // Fifteen venues are enough to avoid a second request. Without a chosen order, the point in the
  // filter makes the service sort by distance, but an explicit order wins.
  it.each([
    { asked: null, order: 'location' },
    { asked: { field: 'price', direction: 'asc' }, order: 'price' },
  ] as const)('orders the venues around a point by $order', async ({ asked, order }) => {
    send.mockResolvedValue(reply(venues(15)));
    await places.searchForPlaces({ km: 5, location: { lat: 0, lon: 0 } }, asked);
    expect(inputs()[0].sort?.field).toBe(order);
  });

  // The first search stays pending until `answerLate` is called, after the second has filled the
  // list. Its five venues must neither replace the list nor be counted as seen.
  it('ignores a response that arrives after that of a newer search', async () => {
    // The `!` is needed because TypeScript can't tell that the promise's callback assigns the
    // variable at once.
    let answerLate!: (late: object) => void;
    send.mockReturnValueOnce(new Promise((resolve) => (answerLate = resolve)));
    send.mockResolvedValueOnce(reply(venues(1, 'new')));
    const old = places.searchForPlaces({ city: 'Cape Town', categories: ['Bars'] });
    await places.searchForPlaces({ city: 'Cape Town', categories: ['Cafés'] });
    answerLate(reply(venues(5, 'old')));
    await old;
    expect(shown()).toEqual(['new-0']);
    expect(addVenueCount).toHaveBeenCalledTimes(1);
  });

  // The failure comes back as a value, so the list remains null, as it was set when the search
  // began. Only an error that is thrown inside the service would store an empty list.
  it('doesn’t change the list when a search is silent or fails', async () => {
    send.mockResolvedValueOnce(reply(venues(1))).mockRejectedValueOnce({ errors: [{ message: 'Network Error' }] });
    const silent = await places.searchForPlaces({}, undefined, undefined, 5, true);
    expect((silent as PagedList<ListedPlace>).items).toHaveLength(1);
    expect(await places.searchForPlaces({})).toBe('NETWORK');
    expect(store.getList('places')).toBeNull();
    expect(addVenueCount).not.toHaveBeenCalled();
  });

  // Both searches find nothing and differ only in `categories`. With an empty array, the empty
  // list is shown and the city stays. Without the key, the service changes the city, shows one
  // toast and returns undefined instead of a page.
  it('switches to the nearest city if there are no venues around the user', async () => {
    store.setObject('city', { title: 'around me', nearestCity: 'Durban' });
    store.setList('cities', { items: [{ title: 'Durban' }], nextToken: null });
    send.mockResolvedValue(reply([]));
    await places.searchForPlaces({ price: '2', categories: [] });
    expect(store.getList('places')?.items).toEqual([]);
    expect(await places.searchForPlaces({ price: '2' })).toBeUndefined();
    expect(store.getObject('city')).toEqual({ title: 'Durban' });
    expect(showToast).toHaveBeenCalledTimes(1);
  });
});
