/*
 * Tests the map's venue search with a fake GraphQL client in place of the network. Each test sets
 * what `send` answers, runs one or more searches, and checks the venues found or the recorded
 * requests. The city and the sign-in state are set in the store, because the service takes them
 * from there and not from the search it is given.
 */
import { TestBed } from '@angular/core/testing';
import { AuthMode } from 'app/api/enums/api-constants';
import { GraphqlClient } from 'app/api/graphql-client';
import type { SearchPlacesInput } from 'app/api/models/search-inputs';
import { StoreService } from 'app/core/store/store.service';
import type { PlaceSearch } from 'app/search/places/place-search.model';
import { MapSearchService } from './map-search.service';

const here = { lat: -33.92, lon: 18.42 };
const there = { lat: -26.2, lon: 28.05 };
const anything: PlaceSearch = { filters: {}, sort: null };
const running = () => new AbortController().signal;

describe('MapSearchService', () => {
  const send = vi.fn();
  let store: StoreService;
  let map: MapSearchService;

  // The token is part of the ids, so that pages with different tokens share no venue: page(2,
  // 'second') contains "second-0" and "second-1".
  const page = (length: number, nextToken: string | null = null) => ({
    data: {
      searchElasticPlaces: { items: Array.from({ length }, (_, id) => ({ id: `${nextToken}-${id}` })), nextToken },
    },
  });
  const inputs = () => send.mock.calls.map(([, { input }]) => input as SearchPlacesInput);

  beforeEach(() => {
    // `send` is created once for all tests, so its recorded calls and prepared answers must be
    // cleared before each one.
    vi.resetAllMocks();
    vi.spyOn(console, 'error').mockReturnValue();
    TestBed.configureTestingModule({ providers: [MapSearchService, { provide: GraphqlClient, useValue: { send } }] });
    store = TestBed.inject(StoreService);
    map = TestBed.inject(MapSearchService);
  });

  const capeTown = { title: 'Cape Town', location: here };
  const seaPoint = { title: 'Sea Point', parentCity: 'Cape Town', location: here };

  it.each([
    { where: 'a city', city: capeTown, around: null, filter: { city: 'Cape Town', km: 200 } },
    { where: 'an area', city: seaPoint, around: null, filter: { city: 'Cape Town', area: 'Sea Point' } },
    { where: 'all cities around a point', city: capeTown, around: there, filter: { location: there, km: 100 } },
    { where: 'everywhere while there is no city', city: null, around: null, filter: { km: 200 } },
  ])('searches $where', async ({ city, around, filter }) => {
    store.setObject('city', city);
    send.mockResolvedValue(page(1));
    // For an area, the tab's filters already contain its name, centre and radius. In the other
    // cases this is false, and spreading false adds nothing.
    const area = city === seaPoint && { city: 'Cape Town', area: 'Sea Point', location: here, km: 2 };
    await map.searchForPlaces({ filters: { ...area, cuisine: 'Sushi' }, sort: null, around }, running());
    expect(inputs()[0].filter).toMatchObject({ ...filter, cuisine: 'Sushi' });
    // toMatchObject ignores keys that the expectation lacks. This line also proves that no city is
    // sent when the case names none, as in the search around a point.
    expect(inputs()[0].filter?.city).toBe(filter.city);
  });

  it('requests further pages while they are nearly full, always with the first filters', async () => {
    // 321 venues count as nearly full, 320 don't. The search therefore ends after the second page,
    // although that page has a token, with 321 + 320 = 641 venues.
    send.mockResolvedValueOnce(page(321, 'second')).mockResolvedValueOnce(page(320, 'third'));
    const tab: PlaceSearch = { filters: { price: '2' }, sort: null };
    const search = map.searchForPlaces(tab, running());
    // Changes the caller's object while the search is running. The second request must still ask
    // for price '2'.
    tab.filters.price = '4';
    expect(await search).toHaveLength(641);
    expect(map.placesCount()).toBe(641);
    expect(inputs().map(({ filter, nextToken }) => [filter?.price, nextToken])).toEqual([
      ['2', null],
      ['2', 'second'],
    ]);
  });

  it('leaves out closed venues for the filter "open now"', async () => {
    const fullDay = { fullDay: true };
    const always = { monday: fullDay, tuesday: fullDay, wednesday: fullDay, thursday: fullDay, friday: fullDay };
    // The first venue is open all day on all seven days, so the result doesn't depend on when the
    // test runs. A venue without opening hours is left out, too.
    const items = [{ id: 'open', openHours: { ...always, saturday: fullDay, sunday: fullDay } }, { id: 'unknown' }];
    send.mockResolvedValue({ data: { searchElasticPlaces: { items, nextToken: null } } });
    const found = (await map.searchForPlaces({ filters: { openNow: true }, sort: null }, running())) as {
      id: string;
    }[];
    expect(found.map(({ id }) => id)).toEqual(['open']);
  });

  it('stops requesting and counting when the search is aborted', async () => {
    const given = new AbortController();
    send.mockResolvedValue(page(400, 'more'));
    const search = map.searchForPlaces(anything, given.signal);
    // Aborts while the first page is pending. With 400 venues and a token, it would otherwise lead
    // to a second request.
    given.abort();
    await search;
    expect([send.mock.calls.length, map.placesCount()]).toEqual([1, 0]);
  });

  it('returns the venues found so far if a later page fails, and the failure if there are none', async () => {
    const failure = { errors: [{ message: 'Network Error' }] };
    // Only the very first request succeeds. The first search keeps its 400 venues when page two
    // fails; the second search fails at once and has nothing to return but the failure.
    send.mockResolvedValueOnce(page(400, 'more')).mockRejectedValue(failure);
    expect(await map.searchForPlaces(anything, running())).toHaveLength(400);
    expect(await map.searchForPlaces(anything, running())).toBe('NETWORK');
  });

  it('finds venues for guests, too', async () => {
    send.mockResolvedValue(page(1));
    await map.searchForPlaces(anything, running());
    // Signing in between two searches of the same service shows that the mode is chosen anew for
    // each search.
    store.setKey('authenticated', true);
    await map.searchForPlaces(anything, running());
    expect(send.mock.calls.map(([, , mode]) => mode)).toEqual([AuthMode.AWS_IAM, AuthMode.AMAZON_COGNITO_USER_POOLS]);
  });
});
