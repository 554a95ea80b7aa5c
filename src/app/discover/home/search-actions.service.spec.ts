/*
 * Checks the searches by the order of what the user and the analytics get to see. The fakes write
 * overlays, toasts, pages and events to one log, so that a test compares a single list. Tests with
 * several searches empty the log between the steps with `splice`.
 */
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { preferences } from 'app/core/device/preferences';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { GeolocationService } from 'app/location/geolocation.service';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import { DiscoverService } from '../data/discover.service';
import { SearchActionsService } from './search-actions.service';

describe('SearchActionsService', () => {
  /** The texts of overlays and toasts, the opened pages and the analytics events, in order. */
  let log: string[];
  let actions: SearchActionsService;
  let store: StoreService;
  const getCurrentPosition = vi.fn();
  const randomSearch = vi.fn();
  const openModal = vi.fn();

  beforeEach(async () => {
    vi.resetAllMocks();
    // The mark of the day planning guide is kept in the preferences and would otherwise carry over
    // to the next test.
    await preferences.clear();
    log = [];
    const feedback = {
      openModal,
      whileLoading: (text: string, work: () => Promise<unknown>) => {
        log.push(text);
        // Logged after a failure too, so "done" marks the end of the overlay in either case.
        return work().finally(() => log.push('done'));
      },
      showToast: async (text: string) => log.push(text),
    };
    const navigateForward = async (route: string[]) => log.push(`to ${route.join('/')}`);
    // The event for a used feature has both a feature and a type, and is logged by its feature.
    // The event for a search has only a type, which is the keyword.
    const trackEvent = (name: string, { feature, type }: Record<string, string>) => log.push(feature ?? type);
    TestBed.configureTestingModule({
      providers: [
        { provide: AnalyticsService, useValue: { trackEvent } },
        { provide: DiscoverService, useValue: { randomSearch } },
        { provide: FeedbackService, useValue: feedback },
        { provide: GeolocationService, useValue: { getCurrentPosition } },
        { provide: NavController, useValue: { navigateForward } },
        { provide: SignInFirstService, useValue: { check: () => false } },
      ],
    });
    store = TestBed.inject(StoreService);
    actions = TestBed.inject(SearchActionsService);
  });

  afterEach(() => vi.useRealTimers());

  it('runs one search on a double tap, and allows another one after a failure', async () => {
    // The results in order: no position, a failure, then a position. If the second tap of the
    // double tap ran its own search, it would use up the failure, and the later steps would no
    // longer match.
    getCurrentPosition.mockResolvedValueOnce(undefined).mockRejectedValueOnce(new Error()).mockResolvedValue({});
    await Promise.all([actions.searchBy('location'), actions.searchBy('location')]);
    expect(log.splice(0)).toEqual([
      'Getting your location...',
      'done',
      'Your location could not be found!',
      'location',
    ]);
    // The failure is caught and logged, so the search is still counted, and the next one can
    // start.
    await actions.searchBy('location');
    expect(log.splice(0)).toEqual(['Getting your location...', 'done', 'location']);
    await actions.searchBy('location');
    expect(log).toEqual(['Getting your location...', 'done', 'to tabs/tabs/places', 'location']);
  });

  it('shows no message about a missing location to a user who has just refused it', async () => {
    // Null stands for a refusal, unlike undefined in the test above, which leads to the toast.
    getCurrentPosition.mockResolvedValue(null);
    await actions.searchBy('location');
    expect(log).toEqual(['Getting your location...', 'done', 'location']);
  });

  it.each([
    ['any category', 'All', undefined],
    ['the chosen category', { categories: ['Drinks'] }, 'Drinks'],
    ['the chosen subcategory', { categories: ['Drinks'], subCategories: ['Rooftops'] }, 'Rooftops'],
  ])('lucky dip opens a venue of %s', async (_, choice, category) => {
    // With the city already in the store, the search doesn't have to wait for it.
    store.setObject('city', { title: 'Durban' });
    openModal.mockResolvedValue(choice);
    randomSearch.mockResolvedValue([{ id: 'bar' }]);
    await actions.searchBy('random');
    expect(randomSearch).toHaveBeenCalledWith(category);
    // "random" comes first because this search is counted when it begins, before the user has
    // chosen a category.
    expect(log).toEqual(['random', 'Random Search', 'Working some magic...', 'done', 'to place/bar']);
  });

  it('stops waiting for a city after 5 seconds', async () => {
    // The clock has to be replaced before the search starts, or its time limit would run on the
    // real one.
    vi.useFakeTimers();
    openModal.mockResolvedValue('All');
    const search = actions.searchBy('random');
    await vi.advanceTimersByTimeAsync(5000);
    await search;
    expect(log.slice(-2)).toEqual(['done', 'Something went wrong!']);
  });

  it('lets only signed-in users plan a day, and shows the guide once', async () => {
    // The first answer closes the guide without going on. The second would only be used if the
    // guide opened again, which the count of calls at the end rules out.
    openModal.mockResolvedValueOnce(false).mockResolvedValue(true);
    await actions.searchBy('day-plan');
    expect(log.splice(0)).toEqual(['day-plan']);
    // The guide has been shown, so the guest now gets the toast instead.
    await actions.searchBy('day-plan');
    expect(log.splice(0)).toEqual(['Sign up or log in to create a day plan...', 'day-plan']);
    store.setKey('authenticated', true);
    await actions.searchBy('day-plan');
    expect(log).toEqual(['Plan Day', 'to tabs/tabs/places', 'day-plan']);
    expect([store.getKey('planning-day-active'), openModal.mock.calls.length]).toEqual([true, 1]);
  });
});
