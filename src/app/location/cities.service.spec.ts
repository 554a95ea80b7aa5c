/*
 * Tests how the list of cities is loaded and ordered, and when the app moves from the user's
 * surroundings to a city. The backend client and the toasts are mocks, while the store is the real
 * one: tests write to it and read the outcome from it. Fake timers stand in for the waiting time
 * before the venue check and for the delays between retries.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import type { City } from 'app/api/models/city';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { CitiesService } from './cities.service';
import type { ActiveCity } from './city.model';

/**
 * Town lies exactly at the user's position and Village one degree of longitude away. Village has
 * no venues, so a list loaded from the backend leaves it out, but a list put directly into the
 * store can contain it.
 */
const town: City = { title: 'Town', venueCount: 3, location: { lat: 0, lon: 0 } };
const village: City = { title: 'Village', venueCount: 0, location: { lat: 0, lon: 1 } };
const aroundMe: ActiveCity = { title: 'around me', location: { lat: 0, lon: 0 } };

describe('CitiesService', () => {
  const send = vi.fn();
  const toast = vi.fn();
  let store: StoreService;
  let cities: CitiesService;

  beforeEach(() => {
    vi.resetAllMocks();
    vi.useFakeTimers();
    // Makes the lookup of the device's rough location fail without using the network. The test of
    // the order replaces this stub with a reply of its own.
    vi.stubGlobal('fetch', () => Promise.reject(new TypeError('Failed to fetch')));
    vi.spyOn(console, 'error').mockReturnValue();
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: FeedbackService, useValue: { showToast: toast } },
      ],
    });
    store = TestBed.inject(StoreService);
    // Creating the service also starts its subscription to `city`. The tests of moves therefore
    // only change the store and never call the service.
    cities = TestBed.inject(CitiesService);
  });

  afterEach(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });

  const activeTitle = () => store.getObject('city')?.title;
  // A reply to the venue search. The service looks only at the number of items, so they can all be
  // the same object.
  const venues = (count: number) => ({ data: { searchElasticPlaces: { items: Array(count).fill({ id: 'bar' }) } } });

  // A known nearest city is looked up by title, so Town is chosen although Village comes first in
  // the list. Without one, the first city of the list is taken, here Village. With neither, there
  // is nowhere to go and no toast appears.
  it.each([
    { name: 'no venues nearby', nearestCity: 'Town', list: [village, town], venues: 0, becomes: 'Town', toasts: 1 },
    {
      name: 'no venues, and an unlisted nearest city',
      nearestCity: 'Elsewhere',
      list: [town],
      venues: 0,
      becomes: 'around me',
      toasts: 1,
    },
    {
      name: 'no venues, and no known nearest city',
      nearestCity: undefined,
      list: [village, town],
      venues: 0,
      becomes: 'Village',
      toasts: 1,
    },
    { name: 'no venues, and no cities', nearestCity: undefined, list: [], venues: 0, becomes: 'around me', toasts: 0 },
    { name: 'a venue nearby', nearestCity: 'Town', list: [town], venues: 1, becomes: 'around me', toasts: 0 },
  ])('with $name, shows $becomes', async (how) => {
    send.mockResolvedValue(venues(how.venues));
    store.setList('cities', { items: how.list, nextToken: null });
    store.setObject('city', { ...aroundMe, nearestCity: how.nearestCity });
    // The service waits 100 ms before it searches for venues. The async variant also lets the
    // promises behind the search settle.
    await vi.advanceTimersByTimeAsync(100);
    expect([activeTitle(), toast.mock.calls.length]).toEqual([how.becomes, how.toasts]);
  });

  // A failed request counts as if venues had been found, because it doesn't prove that there are
  // none.
  it('stays around the user, without a toast, when the request for venues fails', async () => {
    send.mockRejectedValue({ errors: [{ message: 'Network Error' }] });
    store.setList('cities', { items: [town], nextToken: null });
    store.setObject('city', { ...aroundMe, nearestCity: 'Town' });
    await vi.advanceTimersByTimeAsync(100);
    expect(send).toHaveBeenCalledOnce();
    expect([activeTitle(), toast.mock.calls.length]).toEqual(['around me', 0]);
  });

  it('retries automatically until the cities load', async () => {
    // The first call and the first retry fail, and the second retry succeeds. The list is still
    // empty after 10 seconds and filled by 30.
    send.mockRejectedValueOnce({ errors: [{ message: 'Network Error' }] });
    send.mockRejectedValueOnce({ errors: [{ message: 'Network Error' }] });
    send.mockResolvedValue({ data: { listCitys: { items: [town] } } });
    await cities.getCities();
    await vi.advanceTimersByTimeAsync(10_000);
    expect(store.getList('cities')).toBeNull();
    await vi.advanceTimersByTimeAsync(20_000);
    expect(store.getList('cities')?.items).toHaveLength(1);
  });

  it('keeps a city that the user chooses during the check for nearby venues', async () => {
    // The search starts at 100 ms and would answer at 150. Village is chosen at 120, which cancels
    // the running search, so its empty reply can't move the user to Town.
    send.mockImplementation(() => new Promise((resolve) => setTimeout(() => resolve(venues(0)), 50)));
    store.setList('cities', { items: [town], nextToken: null });
    store.setObject('city', aroundMe);
    await vi.advanceTimersByTimeAsync(120);
    store.setObject('city', village);
    await vi.advanceTimersByTimeAsync(500);
    expect([activeTitle(), toast.mock.calls.length]).toEqual(['Village', 0]);
  });

  it('loads the cities with venues once for simultaneous calls, and again after a failure', async () => {
    send.mockRejectedValueOnce({ errors: [{ message: 'Network Error' }] });
    send.mockResolvedValue({ data: { listCitys: { items: [village, { ...town, areas: [{ title: 'Harbour' }] }] } } });
    await cities.getCities();
    expect(store.getList('cities')).toBeNull();
    await Promise.all([cities.getCities(), cities.getCities()]);
    await cities.getCities();
    // One request is the failed one, and the other serves all three later calls, because they
    // share the promise of the load.
    expect(send).toHaveBeenCalledTimes(2);
    expect(store.getList('cities')?.items).toEqual([{ ...town, areas: [{ title: 'Harbour', parentCity: 'Town' }] }]);
  });

  it('shows the saved cities until the response arrives, and keeps their order until the user is located', async () => {
    // The cities lie at latitudes 0, 1 and 2, so the distance from either end gives a definite
    // order.
    const [a, b, c] = ['a', 'b', 'c'].map((id, i) => ({ ...town, id, title: id, location: { lat: i, lon: 0 } }));
    const shown = () => store.getList('cities')?.items.map(({ id }) => id);
    store.setStoreData('cities', { items: [b, a], nextToken: null });
    let answer!: (reply: object) => void;
    send.mockReturnValue(new Promise((resolve) => (answer = resolve)));
    await cities.getCities();
    expect(shown()).toEqual(['b', 'a']);

    answer({ data: { listCitys: { items: [a, b, c] } } });
    // With `true`, the call waits for the backend's reply instead of being content with the saved
    // list. The visible b and a stay in place and the new c is appended.
    await cities.getCities(true);
    expect(shown()).toEqual(['b', 'a', 'c']);
    const reply = 'callback({"latitude":2,"longitude":0.1})';
    vi.stubGlobal('fetch', async () => new Response(reply));
    await cities.orderByAddress();
    // The address puts the user near c, at latitude 2.
    expect(shown()).toEqual(['c', 'b', 'a']);
    // A position from the device takes precedence over the address and reorders the list without
    // another call.
    store.setObject('position', { lat: 0, lon: 0, timestamp: new Date() });
    expect(shown()).toEqual(['a', 'b', 'c']);
  });
});
