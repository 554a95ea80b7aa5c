/*
 * Tests when the list of the events tab searches, and with which filter. The event service is
 * mocked while the store is real: a test sets the city or the list there, calls the list's
 * methods, and reads the recorded filters through `asked`. By default, the mocked search doesn't
 * write its results to the store, so tests that need a loaded page put it there themselves. The
 * clock is faked, so retries run when a test moves the time.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { ErrorType } from 'app/api/error-type';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { zonesKnown } from 'app/core/utils/helpers/zones';
import type { ActiveCity } from 'app/location/city.model';
import { EventList } from './event-list';
import { EventMainService, type EventSearchFilter } from './event-main.service';

const location = { lat: -33.9, lon: 18.4 };
/**
 * Has no `config`, which counts as having events, so choosing this city shows no toast.
 */
const capeTown: ActiveCity = { title: 'Cape Town' };
const stellenbosch: ActiveCity = { title: 'Stellenbosch', config: { events: false } };

describe('EventList', () => {
  const searchEvents = vi.fn();
  const findsDated = vi.fn();
  const showToast = vi.fn();
  const router = { url: '', navigateByUrl: () => undefined };
  let store: StoreService;
  let list: EventList;

  // The filters of all calls in order, including calls for a next page.
  const asked = () => searchEvents.mock.calls.map(([filter]) => filter as EventSearchFilter);

  beforeEach(() => {
    vi.useFakeTimers({ now: new Date('2026-05-20T20:40') });
    // Also clears the answers set by earlier tests, so the default answer of `searchEvents` has to
    // be set after this.
    vi.resetAllMocks();
    router.url = '/tabs/tabs/events?category=Comedy';
    searchEvents.mockResolvedValue({ items: [], nextToken: null });
    TestBed.configureTestingModule({
      providers: [
        EventList,
        { provide: EventMainService, useValue: { searchEvents, findsDated } },
        { provide: FeedbackService, useValue: { showToast } },
        { provide: Router, useValue: router },
      ],
    });
    store = TestBed.inject(StoreService);
    store.setKey('authenticated', false);
    list = TestBed.inject(EventList);
  });

  afterEach(() => vi.useRealTimers());

  it('waits for a city, and shows all dates again in another city', async () => {
    list.handleQueryParams({ subCategory: 'Jazz' });
    list.change((search) => ({ ...search, when: 'Tomorrow' }));
    expect(searchEvents).not.toHaveBeenCalled();
    store.setObject('city', capeTown);
    // A copy is another object but the same place, so it starts no search.
    store.setObject('city', { ...capeTown });
    await zonesKnown();
    store.setObject('city', { title: 'Durban' });
    expect(asked().map(({ city, end, subCategories }) => [city, !!end, subCategories])).toEqual([
      ['Cape Town', true, ['Jazz']],
      ['Durban', false, ['Jazz']],
    ]);
  });

  // The city starts a search for all dates at once. The other two wait for the time zones, and by
  // then "Custom" is the current search, so "Tomorrow" is dropped. 23 May begins at midnight in
  // UTC+2, which is 22:00 UTC on 22 May.
  it('searches by the days in the city, and drops a search waiting for time zones if a newer one starts', async () => {
    vi.setSystemTime(new Date('2026-05-21T22:30+02:00'));
    store.setObject('city', { ...capeTown, location });
    list.handleQueryParams({});
    list.change((search) => ({ ...search, when: 'Tomorrow' }));
    list.change((search) => ({ ...search, when: 'Custom', date: '2026-05-23T00:00:00' }));
    await zonesKnown();
    expect(asked().map(({ start }) => start)).toEqual([new Date().toISOString(), '2026-05-22T22:00:00.000Z']);
  });

  it('searches around a point until the user chooses a city, even the same one', () => {
    list.handleQueryParams({ lat: '-33.9', lon: '18.4' });
    store.setObject('city', capeTown);
    // Counts as the user's choice although the place is the same, because the search still has a
    // point. The first city left that point in place, since no city was known before it.
    store.setObject('city', { ...capeTown });
    expect(asked().map(({ city, location }) => [city, location])).toEqual([
      [null, location],
      ['Cape Town', null],
    ]);
  });

  it('loads the next page of the same search, even after midnight', async () => {
    list.handleQueryParams({});
    store.setObject('city', capeTown);
    await vi.advanceTimersByTimeAsync(0);
    store.setList('events', { items: [{ id: 'jazz' }], nextToken: 'second' });
    vi.setSystemTime(new Date('2026-05-21T00:10'));
    list.reach(0);
    // `toBe` demands the same object: a filter built again after midnight would have a later
    // `start`, and its second page might not continue the first.
    expect(asked()[1]).toBe(asked()[0]);
    expect(searchEvents.mock.calls[1][1]).toBe('second');
  });

  // For "Today", `end` moves at midnight, from 02:00 on 21 May to 02:00 on 22 May. For "All",
  // `end` stays null, so `dayOf` decides, and it still gives the old day at 05:59.
  it.each([
    ['Today', '2026-05-20T23:59', '2026-05-21T00:00'],
    ['All', '2026-05-21T05:59', '2026-05-21T06:00'],
  ] as const)('searches for "%s" again when a new day begins in the city', async (when, before, after) => {
    await zonesKnown();
    store.setObject('city', { ...capeTown, location });
    list.handleQueryParams({});
    list.change((search) => ({ ...search, when }));
    await vi.advanceTimersByTimeAsync(0);
    // `catchUp` does nothing without a page. This one is empty, so that a search can't be due to
    // the last event being over.
    store.setList('events', { items: [], nextToken: null });
    const searches = asked().length;
    vi.setSystemTime(new Date(`${before}+02:00`));
    list.catchUp();
    expect(asked()).toHaveLength(searches);
    vi.setSystemTime(new Date(`${after}+02:00`));
    list.catchUp();
    await vi.advanceTimersByTimeAsync(0);
    expect(asked()).toHaveLength(searches + 1);
  });

  it('completes the list once that is possible and the user is at its top', async () => {
    const page = { items: [], nextToken: null, error: ErrorType.ERROR };
    searchEvents.mockResolvedValueOnce(page);
    list.handleQueryParams({});
    store.setObject('city', capeTown);
    await vi.advanceTimersByTimeAsync(0);
    // The first retry learns that the search would fail again, so it leaves the list alone and
    // plans another retry.
    findsDated.mockResolvedValueOnce(false);
    await vi.advanceTimersByTimeAsync(10_000);
    expect([findsDated.mock.calls.length, asked().length]).toEqual([1, 1]);
    findsDated.mockResolvedValue(true);
    store.setList('events', page);
    // While the user has scrolled down, a retry doesn't even call `findsDated`, so both counts
    // stay at 1.
    list.firstRow.set(3);
    await vi.advanceTimersByTimeAsync(20_000);
    expect([findsDated.mock.calls.length, asked().length]).toEqual([1, 1]);
    list.firstRow.set(0);
    await vi.advanceTimersByTimeAsync(40_000);
    expect([findsDated.mock.calls.length, asked().length, list.lacksDated()]).toEqual([2, 2, false]);
    // The second search brought no error, so no further retry is planned.
    await vi.advanceTimersByTimeAsync(600_000);
    expect(asked()).toHaveLength(2);
  });

  it('accepts a link to the same category again after the user has chosen another one', () => {
    store.setObject('city', capeTown);
    list.handleQueryParams({ category: 'Comedy' });
    list.change((search) => ({ ...search, categories: ['Live Music'] }));
    list.handleQueryParams({}); // the parameters were removed from the URL
    list.handleQueryParams({ category: 'Comedy' });
    expect(asked().map(({ categories }) => categories)).toEqual([['Comedy'], ['Live Music'], ['Comedy']]);
  });

  it('loads the next page automatically if the list is too short to scroll', async () => {
    searchEvents.mockImplementation((_filter, token) => {
      // The first page is requested without a token. The second returns none, which ends the
      // loading.
      const page = { items: [{ id: token ?? 'first' }], nextToken: token ? null : 'second' };
      return Promise.resolve(store.addItemsToList('events', page));
    });
    list.handleQueryParams({});
    store.setObject('city', capeTown);
    await vi.advanceTimersByTimeAsync(0);
    expect(list.items().map(({ id }) => id)).toEqual(['first', 'second']);
  });

  it.each([
    { on: 'the events tab', url: '/tabs/tabs/events', toasts: 1 },
    { on: 'the places tab', url: '/tabs/tabs/places', toasts: 0 },
  ])('shows $toasts toasts on $on if the user chooses a city without events', ({ url, toasts }) => {
    list.handleQueryParams({});
    store.setObject('city', capeTown);
    // The URL is read when the city changes, so it has to be set before the next line.
    router.url = url;
    store.setObject('city', stellenbosch);
    expect(showToast).toHaveBeenCalledTimes(toasts);
  });
});
