/*
 * Drives PlaceList through a real store, with fakes for the search, the geolocation and the saved
 * visit. The tests play the user and the app: they pass URL parameters, set the active city or put
 * places into the store, then read the requests that reached the fake search. An active city is
 * needed before parameters or filters lead to a search, so many expectations depend on the order
 * of these calls. The fakes are shared by all tests, and the setup resets their calls and answers
 * before each one.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ErrorType } from 'app/api/error-type';
import { EventBusService } from 'app/core/event-bus.service';
import { StoreService } from 'app/core/store/store.service';
import { GeolocationService } from 'app/location/geolocation.service';
import type { CategoryType } from 'app/search/categories/category-type';
import type { PlaceSearchInputs } from 'app/search/places/place-search.model';
import { PlacesService } from 'app/search/places/places.service';
import { chooseCategory } from '../chosen-filters';
import { MapService } from '../map/map.service';
import { LastVisitService } from './last-visit.service';
import { PlaceList } from './place-list';

const location = { lat: -33.9, lon: 18.4 };
const capeTown = { title: 'Cape Town', areas: [{ title: 'Gardens' }], location };

describe('PlaceList', () => {
  const searchForPlaces = vi.fn();
  const readLastVisit = vi.fn();
  // A signal isn't a mock, so the reset in the setup doesn't touch it: a test that fills it has to
  // empty it again.
  const nearest = signal<{ id: string }[]>([]);
  let store: StoreService;
  let list: PlaceList;

  // The filters of all requests so far, oldest first. Sort and page token are the second and third
  // arguments, which some tests read themselves.
  const searched = () => searchForPlaces.mock.calls.map(([filters]) => filters as PlaceSearchInputs);
  // Puts places into the store as if a search had found them, with the ids '0', '1' and so on.
  const show = (count: number, nextToken: string | null) =>
    store.setList('places', { items: Array.from({ length: count }, (_, id) => ({ id: `${id}` })), nextToken });
  // A timer runs after the promise callbacks that are already waiting, so the mocked answers have
  // been handled by then.
  const answered = () => new Promise((resolve) => setTimeout(resolve));

  beforeEach(() => {
    vi.resetAllMocks();
    // Has to follow the reset, which would remove this answer. By default a search finds nothing
    // and has no next page.
    searchForPlaces.mockResolvedValue({ items: [], nextToken: null });
    TestBed.configureTestingModule({
      providers: [
        PlaceList,
        { provide: PlacesService, useValue: { searchForPlaces, nearest } },
        { provide: GeolocationService, useValue: {} },
        { provide: LastVisitService, useValue: { read: readLastVisit, save: () => undefined } },
      ],
    });
    store = TestBed.inject(StoreService);
    store.setKey('authenticated', false);
    list = TestBed.inject(PlaceList);
  });

  // Five cities are set, but three searches follow. A copy of Cape Town is the same place, and so
  // are the same surroundings with a display title; other coordinates are not.
  it('searches again when the city changes or the user has moved', () => {
    list.handleQueryParams({});
    expect(searchForPlaces).not.toHaveBeenCalled();
    store.setObject('city', capeTown);
    store.setObject('city', { ...capeTown });
    store.setObject('city', { title: 'around me', location });
    store.setObject('city', { title: 'around me', location, displayTitle: 'Cape Town' });
    store.setObject('city', { title: 'around me', location: { lat: 1, lon: 2 } });
    expect(searched().map(({ city, location, km }) => [city, location, km])).toEqual([
      ['Cape Town', null, null],
      [null, location, 3],
      [null, { lat: 1, lon: 2 }, 3],
    ]);
  });

  it('searches around a point of the map until the user chooses a city, even the same one', () => {
    list.handleQueryParams({});
    store.setObject('city', capeTown);
    const around = { lat: -26.2, lon: 28 };
    list.change((search) => ({ ...search, around }));
    list.change(({ filters, ...search }) => ({ ...search, filters: { ...filters, price: '2' } }));
    // The same city would normally be skipped. Here it starts a search because a point is set, and
    // leaving the point keeps the price.
    store.setObject('city', { ...capeTown });
    expect(searched().map(({ city, location, price }) => [city, location, price])).toEqual([
      ['Cape Town', null, null],
      [null, around, null],
      [null, around, '2'],
      ['Cape Town', null, '2'],
    ]);
  });

  it('clears the category when the user wants to see all venues, but not for all events', () => {
    const wantAll = (type: CategoryType) => TestBed.inject(EventBusService).publish('all:wanted', type);
    store.setObject('city', capeTown);
    list.handleQueryParams({});
    list.change((search) => chooseCategory(search, 'Coffee'));
    // The last request is checked, not the number of requests, so this holds whether or not the
    // event for 'EVENT' starts a search.
    wantAll('EVENT');
    expect(searched().at(-1)?.categories).toEqual(['Coffee']);
    wantAll('ENTITY');
    expect(searched().at(-1)?.categories).toEqual([]);
  });

  const halfway = { lat: 51.5, lon: -0.1 };
  // URL parameters are strings, while the search is expected to hold the coordinates as numbers,
  // as in `halfway`.
  const betweenFriends = { lat: '51.5', lon: '-0.1', midpointsearch: 'true', city: 'London' };

  it.each<[string, () => void]>([
    ['the tab’s address changes', () => list.handleQueryParams({ orderBy: 'location' })],
    ['the user taps "Places Near Me"', () => store.setObject('city', { title: 'around me', location })],
  ])('searches around the midpoint between friends, with any filter, until %s', (_, leadBack) => {
    list.handleQueryParams({});
    store.setObject('city', { title: 'around me', location });
    list.handleQueryParams(betweenFriends);
    // These parameters start no search and leave the midpoint in place. The three requests around
    // it come from the link, the change of price and the reset.
    list.handleQueryParams({ skipReload: 'true' });
    list.change((search) => ({ ...search, filters: { ...search.filters, price: '2' } }));
    list.resetFilters();
    // In the second case the city is the one already active; it leads back because a midpoint is
    // set.
    leadBack();
    expect(searched().map(({ location, city, km }) => [location, city, km])).toEqual([
      [location, null, 3],
      ...Array.from({ length: 3 }, () => [halfway, 'London', 3]),
      [location, null, 3],
    ]);
  });

  // Here the midpoint comes with the first parameters, after the city is known. Its order by
  // distance has to go together with the point, so the second request has no sort.
  it('starts around the midpoint between friends, and searches the whole city once the user chooses it', () => {
    store.setObject('city', capeTown);
    list.handleQueryParams(betweenFriends);
    store.setObject('city', { ...capeTown });
    expect(searchForPlaces.mock.calls.map(([{ location, city, km }, sort]) => [location, city, km, sort])).toEqual([
      [halfway, 'London', 3, { field: 'location', direction: 'asc' }],
      [null, 'Cape Town', null, null],
    ]);
  });

  it('drops categories that a newly chosen city lacks, but keeps the one from the tab’s address', () => {
    const inCapeTown = { 'Cape Town': { count: 9 } };
    const everywhere = { ...inCapeTown, Durban: { count: 9 } };
    const categories = [
      { title: 'Wine Farms', type: 'ENTITY', categoryCityCount: inCapeTown },
      {
        title: 'Drinks',
        type: 'ENTITY',
        categoryCityCount: everywhere,
        subCategories: [
          { title: 'Rooftops', categoryCityCount: inCapeTown },
          { title: 'Pubs', categoryCityCount: everywhere },
        ],
      },
    ];
    // The categories must be in the store before the city changes: without them, leaving a city
    // keeps the chosen categories as they are.
    store.setObject('allCategories', categories);
    store.setObject('city', { title: 'Durban', location });
    list.handleQueryParams({ category: 'Wine Farms' });
    // Chooses in Cape Town, moves to Durban and returns what was searched there. The calls are
    // cleared just before the move, so the requests for Cape Town don't show up in the result.
    const choose = (category: string, subCategory?: string) => {
      store.setObject('city', capeTown);
      const chosen = { categories: [category], subCategories: subCategory ? [subCategory] : [], price: '2' };
      list.change(({ filters, ...search }) => ({ ...search, filters: { ...filters, ...chosen } }));
      searchForPlaces.mockClear();
      store.setObject('city', { title: 'Durban', location });
      return searched().map(({ categories, subCategories, price }) => [categories, subCategories, price]);
    };
    // Durban is the first city here, so the category from the URL stays although Durban lacks it.
    // This has to be checked before `choose` clears the calls.
    expect(searched()[0].categories).toEqual(['Wine Farms']);
    expect(choose('Wine Farms')).toEqual([[[], [], '2']]);
    // Durban has Drinks but not Rooftops, so the category stays and the sub-category goes. The
    // price has nothing to do with the city and stays in all three cases.
    expect(choose('Drinks', 'Rooftops')).toEqual([[['Drinks'], [], '2']]);
    expect(choose('Drinks', 'Pubs')).toEqual([[['Drinks'], ['Pubs'], '2']]);
  });

  // An empty answer at the default 3 km leads to a search within 10 km. That one is empty too, but
  // 10 isn't the default radius, so nothing follows; the same goes for the user's 2 km.
  it.each([
    { name: 'once', filter: {}, radii: [3, 10] },
    { name: 'unless the user has set the distance', filter: { km: 2 }, radii: [3, 10, 2] },
  ])('widens an empty search around the user $name', async (given) => {
    list.handleQueryParams({});
    store.setObject('city', { title: 'around me', location });
    // The empty answer has to arrive before the filter changes, or the wider search wouldn't come
    // between the two.
    await answered();
    if (given.filter.km) list.change(({ filters, sort }) => ({ filters: { ...filters, ...given.filter }, sort }));
    await answered();
    expect(searched().map(({ km }) => km)).toEqual(given.radii);
  });

  it('searches within 1 km of a place from the web, whatever the filters say', () => {
    list.handleQueryParams({});
    store.setObject('city', { title: 'Table Mountain', isFromGoogle: true, location });
    // The 25 km are replaced by 1 in each update, while the price gets through.
    list.change(({ filters, sort }) => ({ filters: { ...filters, price: '2', km: 25 }, sort }));
    expect(searched().map(({ city, km, price }) => [city, km, price])).toEqual([
      [null, 1, null],
      [null, 1, '2'],
    ]);
  });

  it('shows the places of the last visit if the search fails, and retries when the user reaches the end', async () => {
    const places = Array.from({ length: 8 }, (_, id) => ({ id: `${id}` }));
    readLastVisit.mockResolvedValue({ city: { title: 'Cape Town' }, categories: [], places });
    searchForPlaces.mockResolvedValue(ErrorType.ERROR);
    list.handleQueryParams({});
    store.setObject('city', capeTown);
    await answered();
    expect(list.items()).toEqual(places);
    // With 8 places, 2 is too early and 3 starts the retry. The test of the next page has the same
    // distance from the end: 15 of 20.
    list.reach(2);
    expect(searchForPlaces).toHaveBeenCalledTimes(1);
    list.reach(3);
    expect(searchForPlaces).toHaveBeenCalledTimes(2);

    // The places of the last visit don't fit a changed filter, so a failed search leaves the list
    // empty now.
    list.change((search) => ({ ...search, filters: { ...search.filters, price: '2' } }));
    await answered();
    expect(list.items()).toEqual([]);
  });

  it('shows the nearest places until those of the last visit are loaded', async () => {
    // This promise never settles, so the search stays open and the list has to fill itself from
    // other sources.
    searchForPlaces.mockReturnValue(new Promise(() => undefined));
    const last = [{ id: 'last' }];
    readLastVisit.mockResolvedValue({ city: { title: 'Cape Town' }, categories: [], places: last });
    list.handleQueryParams({});
    // Checked without waiting: the saved visit is read through a promise and can't have arrived
    // yet. Once it has, it replaces the nearest places, and places in the store replace both.
    nearest.set([{ id: 'near' }]);
    expect(list.items()).toEqual([{ id: 'near' }]);
    await answered();
    expect(list.items()).toEqual(last);
    show(2, null);
    expect(list.items()).toHaveLength(2);
    nearest.set([]);
  });

  it('shows the venues that another screen has found, without a search', () => {
    // The places must be in the store before the city is known; with no page there, the first city
    // would start a search.
    show(3, null);
    list.handleQueryParams({ preloadVenues: 'true' });
    store.setObject('city', capeTown);
    expect(searchForPlaces).not.toHaveBeenCalled();
    // No request is sent, but the city still goes into the filters, which the map reads too. The
    // preloaded places count for the first city alone, so Durban is searched.
    expect(TestBed.inject(MapService).search().filters.city).toBe('Cape Town');
    store.setObject('city', { title: 'Durban', location });
    expect(searchForPlaces).toHaveBeenCalledTimes(1);
  });

  it('requests the next page once, and stops after an empty page', async () => {
    // No city is set, so the request for the next page is the sole one to expect.
    list.handleQueryParams({});
    show(20, 'second');
    list.reach(14);
    expect(searchForPlaces).not.toHaveBeenCalled();
    list.reach(15);
    // The first request is still open, so this call adds none.
    list.reach(16);
    expect(searchForPlaces.mock.calls.map(([, , nextToken]) => nextToken as string)).toEqual(['second']);
    // The empty answer to 'second' arrives after this. 18 of 19 is close enough to the end for a
    // request, so it's the empty page that prevents one.
    show(19, 'third');
    await answered();
    list.reach(18);
    expect(searchForPlaces).toHaveBeenCalledTimes(1);
  });

  it('keeps filters and places when the next page fails, and retries that page', async () => {
    list.handleQueryParams({ price: '2' });
    store.setObject('city', capeTown);
    await answered();
    show(20, 'second');
    searchForPlaces.mockResolvedValue(ErrorType.ERROR);
    list.reach(15);
    await answered();
    expect([list.failure(), list.items().length]).toEqual(['ERROR', 20]);
    // The first call clears the failure and sends the page's token again. The second finds that
    // request open and does nothing, which leaves three requests in all.
    list.tryAgain();
    list.tryAgain();
    expect(list.failure()).toBeNull();
    const calls = searchForPlaces.mock.calls.map(([{ price }, , nextToken]) => [price, nextToken]);
    expect(calls).toEqual([
      ['2', undefined],
      ['2', 'second'],
      ['2', 'second'],
    ]);
  });

  // An answer of null counts as a general error, like ERROR itself; a network failure keeps its
  // own name.
  it.each([
    { answer: ErrorType.ERROR, failure: 'ERROR' },
    { answer: null, failure: 'ERROR' },
    { answer: ErrorType.NETWORK, failure: 'NETWORK' },
  ])('sets the failure $failure after the response $answer, and retries when the connection is back', async (given) => {
    searchForPlaces.mockResolvedValue(given.answer);
    list.handleQueryParams({});
    store.setObject('city', capeTown);
    await answered();
    expect(list.failure()).toBe(given.failure);
    // Going offline and back gives one more request, not two.
    store.setKey('isOffline', true);
    store.setKey('isOffline', false);
    expect(searchForPlaces).toHaveBeenCalledTimes(2);
  });
});
