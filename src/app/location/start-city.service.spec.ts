/*
 * Runs `StartCityService` with the real store but with stubs for the router, permission,
 * geolocation and dialogs. Each test sets a permission and a URL, starts `findCity` without
 * awaiting it, and then moves fake time forward while changing the URL or the store, as a user or
 * a link would. What the service asked, and when, is read from the calls of one shared mock.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { LanguageService } from 'app/core/language/language.service';
import { PermissionsService } from 'app/core/permissions/permissions.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { Overlays } from 'app/core/utils/overlays';
import { savedMainCity } from './chosen-city';
import { CitiesService } from './cities.service';
import { GeolocationService } from './geolocation.service';
import { StartCityService } from './start-city.service';

describe('StartCityService', () => {
  // Stands for both the yes/no alert and `openModal`, so its calls form one ordered list. The
  // first argument tells them apart: the alert's title or the modal's name.
  const question = vi.fn();
  const goToUser = vi.fn();
  // Reads `permission` at each call, so a test can change it while `findCity` is still waiting.
  const isGeolocationPermission = async () => permission === 'granted';
  let permission: string;
  let isOpening: boolean;
  const router = { url: '', currentNavigation: () => null };
  let start: StartCityService;

  beforeEach(() => {
    question.mockReset();
    goToUser.mockReset();
    // The service looks for a visible tab every 100 ms, so advancing by 1000 ms leaves ample time
    // for the two successful looks in a row that it needs.
    vi.useFakeTimers();
    isOpening = false;
    const feedback = { presentYesNoAlert: question, openModal: question, isOpening: () => isOpening };
    TestBed.configureTestingModule({
      providers: [
        { provide: Router, useValue: router },
        { provide: LanguageService, useValue: { selected: () => 'en' } },
        { provide: PermissionsService, useValue: { checkPermissions: async () => permission } },
        { provide: CitiesService, useValue: { getCities: async () => undefined, orderByAddress: () => undefined } },
        { provide: GeolocationService, useValue: { isGeolocationPermission, goToUser } },
        { provide: FeedbackService, useValue: feedback },
        { provide: Overlays, useValue: { modals: { getTop: async () => undefined } } },
      ],
    });
    // Makes the user a guest, for whom dialogs don't wait for the onboarding.
    TestBed.inject(StoreService).setKey('authenticated', false);
    // An empty list still counts as loaded, so `findCity` skips the wait for cities and, without a
    // last city, ends by letting the user choose.
    TestBed.inject(StoreService).setList('cities', { items: [], nextToken: null });
    start = TestBed.inject(StartCityService);
  });

  afterEach(() => vi.useRealTimers());

  // With "prompt", the explanation comes first. With "denied", `locate` returns without asking,
  // and the list of cities opens as the last step.
  it.each([
    { state: 'prompt', asks: "What's around you?" },
    { state: 'denied', asks: 'locations-list' },
  ])('asks once, at a tab, after a link has been opened, if the permission is "$state"', async ({ state, asks }) => {
    permission = state;
    // The user doesn't respond to the dialog.
    question.mockReturnValue(new Promise(() => undefined));
    // The list of cities opens only after a dynamic import, which fake time doesn't drive. So this
    // waits for the import, then advances again for the looks that start after it.
    const asked = async () => {
      await vi.advanceTimersByTimeAsync(1000);
      await vi.dynamicImportSettled();
      await vi.advanceTimersByTimeAsync(1000);
      return question.mock.calls.map(([what]) => what);
    };
    let endLink!: () => void;
    const linkFollowed = new Promise<void>((resolve) => (endLink = resolve));
    router.url = '/user-saved-places/plan';
    void start.findCity();
    expect(await asked()).toEqual([]);

    router.url = '/tabs/tabs/discover';
    // Holds back dialogs until `linkFollowed` resolves, even though a tab is now in front.
    void start.askAfter(linkFollowed);
    // After the onboarding, the tabs page is created again, and calls `findCity` again.
    void start.findCity();
    expect(await asked()).toEqual([]);

    // Set before the link ends, so that there is no moment in which nothing blocks the question.
    isOpening = true;
    endLink();
    expect(await asked()).toEqual([]);
    isOpening = false;
    // One entry although `findCity` was called twice: the second call joined the search in
    // progress.
    expect(await asked()).toEqual([asks]);
  });

  it('asks again at the next tab if a push has closed the question', async () => {
    permission = 'prompt';
    router.url = '/tabs/tabs/discover';
    // Leaves the tab before answering "no", so the service takes the answer as not the user's and
    // asks again later.
    question.mockImplementationOnce(async () => {
      router.url = '/chat/convo/bar';
      return false;
    });
    question.mockReturnValue(new Promise(() => undefined));
    void start.findCity();
    await vi.advanceTimersByTimeAsync(1000);
    expect(question).toHaveBeenCalledTimes(1);
    router.url = '/tabs/tabs/discover';
    await vi.advanceTimersByTimeAsync(1000);
    expect(question.mock.calls.map(([what]) => what)).toEqual(["What's around you?", "What's around you?"]);
  });

  it.each([
    { closer: 'the user', path: '/tabs/tabs/discover', last: 'Cape Town' },
    { closer: 'a push', path: '/chat/convo/bar', last: 'around me' },
  ])('begins the next start at "$last" if $closer closes the list of cities', async ({ path, last }) => {
    permission = 'prompt';
    router.url = '/tabs/tabs/discover';
    const store = TestBed.inject(StoreService);
    const surroundings = { title: 'around me' as const, location: { lat: -34, lon: 18 }, nearestCity: 'Cape Town' };
    // The last choice is the surroundings, so the service offers the list after a "no" and then
    // falls back to `nearestCity`.
    store.setObject('lastMainCitySelected', surroundings, true);
    store.setList('cities', { items: [{ title: 'Cape Town' }], nextToken: null });
    // Answers the alert with "no" while the tab stays in front, so this counts as the user's own
    // answer.
    question.mockResolvedValueOnce(false);
    // When a push closes the list of cities, its own page opens a moment later.
    question.mockImplementationOnce(async () => void setTimeout(() => (router.url = path), 20));
    void start.findCity();
    await vi.advanceTimersByTimeAsync(1000);
    expect(question).toHaveBeenCalledTimes(2);
    // Cape Town is shown in both cases. Only the saved choice differs: the service looks at the
    // page again 100 ms after the list closes, and by then the push, at 20 ms, has left the tab.
    expect(store.getObject('city')?.title).toBe('Cape Town');
    expect((await savedMainCity(store))?.title).toBe(last);
  });

  it('asks a signed-in user only after the onboarding', async () => {
    permission = 'prompt';
    const store = TestBed.inject(StoreService);
    store.setKey('authenticated', true);
    router.url = '/tabs/tabs/discover';
    void start.findCity();
    // Both an unknown state (null) and an unfinished onboarding (true) must hold the question
    // back.
    for (const firstSteps of [null, true]) {
      if (firstSteps) store.setKey('first-steps', firstSteps);
      await vi.advanceTimersByTimeAsync(1000);
      expect(question).not.toHaveBeenCalled();
    }
    store.setKey('first-steps', false);
    await vi.advanceTimersByTimeAsync(1000);
    expect(question).toHaveBeenCalled();
  });

  it("doesn't ask for the position if the user has already allowed it on another page", async () => {
    permission = 'prompt';
    router.url = '/place/bar';
    void start.findCity();
    await vi.advanceTimersByTimeAsync(1000);
    // The service has already read "prompt" by now, so only its second check, just before the
    // alert, can notice this.
    permission = 'granted';
    router.url = '/tabs/tabs/discover';
    await vi.advanceTimersByTimeAsync(1000);
    expect(goToUser).toHaveBeenCalledOnce();
    // Excludes only the alert, because the stubbed `goToUser` sets no city and the list of cities
    // may therefore still open.
    expect(question).not.toHaveBeenCalledWith("What's around you?", expect.anything(), expect.anything());
  });

  it("doesn't ask if the user has chosen a city before opening a tab", async () => {
    permission = 'prompt';
    router.url = '/place/bar';
    const found = start.findCity();
    await vi.advanceTimersByTimeAsync(1000);
    TestBed.inject(StoreService).setObject('city', { title: 'Cape Town' });
    router.url = '/tabs/tabs/places?type=Bars';
    await vi.advanceTimersByTimeAsync(1000);
    // Resolves only if the search really ends, rather than still waiting to ask.
    await found;
    expect(question).not.toHaveBeenCalled();
  });
});
