import { TestBed } from '@angular/core/testing';
import type { City } from 'app/api/models/city';
import { rollbar } from 'app/core/logging/rollbar';
import { PermissionsService } from 'app/core/permissions/permissions.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { CitiesService } from './cities.service';
import { GeolocationService } from './geolocation.service';

const kmPerDegree = 111.195;
const town: City = { id: 'town', title: 'Town', location: { lat: 0, lon: 0 } };
/**
 * Equally near as `town` but second in the list, so the tests expect `town` as the nearest. This
 * one serves as a city that the user has chosen.
 */
const hamlet: City = { id: 'hamlet', title: 'Hamlet', location: { lat: 0, lon: 0 } };

describe('GeolocationService', () => {
  const checkPermissions = vi.fn();
  const alert = vi.fn();
  const toast = vi.fn();
  const clearWatch = vi.fn();
  let latitude: number | null;
  let store: StoreService;
  let geolocation: GeolocationService;

  beforeEach(() => {
    vi.resetAllMocks();
    vi.spyOn(console, 'error').mockReturnValue();
    vi.spyOn(console, 'log').mockReturnValue();
    // Fakes only the clock. Real timers must keep running, because some tests wait with
    // `setTimeout`.
    vi.useFakeTimers({ toFake: ['Date'] });
    checkPermissions.mockResolvedValue('granted');
    latitude = 0;
    // Calls back before it returns the watch's id, so the code that reads the position must still
    // clear watch 7 when the answer comes first.
    const watchPosition = (found: PositionCallback, failed: PositionErrorCallback) => {
      // Code 3 is the standard's timeout error.
      if (latitude === null) failed({ code: 3 } as GeolocationPositionError);
      else found({ coords: { latitude, longitude: 0 } } as GeolocationPosition);
      return 7;
    };
    vi.stubGlobal('navigator', { geolocation: { watchPosition, clearWatch } });

    TestBed.configureTestingModule({
      providers: [
        { provide: PermissionsService, useValue: { checkPermissions } },
        { provide: CitiesService, useValue: { getCities: async () => undefined } },
        { provide: FeedbackService, useValue: { presentYesNoAlert: alert, showToast: toast } },
        { provide: rollbar, useValue: { error: () => undefined } },
      ],
    });
    store = TestBed.inject(StoreService);
    // The stubbed `getCities` doesn't fill the store, so the service finds cities only because
    // they are put here.
    store.setList('cities', { items: [town, hamlet], nextToken: null });
    geolocation = TestBed.inject(GeolocationService);
  });

  afterEach(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });

  // Puts the device half a kilometre short of `km`. The service compares whole kilometres, so
  // 499.5 km must already count as 500.
  const goTo = (km: number) => (latitude = (km - 0.5) / kmPerDegree);
  const activeCity = () => store.getObject('city');

  // The rows lie on both sides of each limit: surroundings below 30 km, the city without a
  // question up to 75 km, a question below 500 km and only a toast from there on. `leaves` is the
  // answer to the question: true declines the city.
  it.each([
    { name: 'shows the surroundings', km: 29, asked: 0, title: 'around me' },
    { name: 'shows the city', km: 30, asked: 0, title: 'Town' },
    { name: 'still shows the city', km: 75, asked: 0, title: 'Town' },
    { name: 'asks, and shows the city if accepted', km: 76, asked: 1, title: 'Town' },
    { name: 'still asks', km: 499, asked: 1, title: 'Town' },
    { name: 'asks, and shows no city if declined', km: 499, asked: 1, leaves: true, title: undefined },
    { name: 'shows only a toast', km: 500, asked: 0, title: undefined, told: 1 },
  ])('at $km km from the nearest city, $name', async ({ km, asked, leaves = false, title, told = 0 }) => {
    goTo(km);
    alert.mockResolvedValue(leaves);
    const found = await geolocation.getCurrentPosition(false, true, true);
    expect([found?.title, activeCity()?.title]).toEqual([title, title]);
    // Accepting a city fills both slots; declining it leaves both empty.
    expect(store.getObject('lastMainCitySelected')).toEqual(activeCity());
    expect([alert.mock.calls.length, toast.mock.calls.length]).toEqual([asked, told]);
    expect(clearWatch).toHaveBeenCalledWith(7);
  });

  // Age counts in full minutes and must be below 2: 90 s counts as 1 minute, so the position is
  // reused, while 120 s counts as 2. A position taken from a city isn't the user's own, so even
  // one second is too old.
  it.each([
    { name: 'reuses the last position', seconds: 90, last: {}, force: false, reused: true },
    { name: 'ignores the last position if forced', seconds: 90, last: {}, force: true, reused: false },
    { name: 'ignores the last position', seconds: 120, last: {}, force: false, reused: false },
    { name: 'ignores a position taken from a city', seconds: 1, last: { fromCity: true }, force: false, reused: false },
  ] as const)('after $seconds s, $name', async (how) => {
    store.setObject('position', { lat: 5, lon: 5, timestamp: new Date(), ...how.last });
    vi.setSystemTime(Date.now() + how.seconds * 1000);
    const position = await geolocation.getCurrentPosition(false, how.force);
    expect(position?.lat).toBe(how.reused ? 5 : 0);
    // The new position is stored even when the caller gets the old one.
    expect(store.getObject('position')?.lat).toBe(0);
  });

  it('uses the last chosen city as the position, without asking the device', async () => {
    store.setObject('lastMainCitySelected', { ...town, location: { lat: 3, lon: 4 } }, true);
    // Makes the device fail, so the position can only come from the saved city.
    latitude = null;
    await geolocation.getCurrentPosition(false, true, true, 'tabs', true);
    expect(activeCity()?.title).toBe('Town');
    expect(store.getObject('position')).toMatchObject({ lat: 3, lon: 4, fromCity: true });

    store.setObject('lastMainCitySelected', { title: 'around me', location: { lat: 3, lon: 4 } }, true);
    // Saved surroundings aren't restored as a city. The search goes on to the device, which fails,
    // hence undefined.
    expect(await geolocation.getCurrentPosition(false, true, true, 'tabs', true)).toBeUndefined();
  });

  it('keeps a city that the user chooses while the device looks for the position', async () => {
    // Not awaited: the service has already noted that no city was active. The choice on the next
    // line then differs from that note, so the search returns null and leaves the choice alone.
    const search = geolocation.getCurrentPosition(false, true, true);
    store.setObject('city', hamlet);
    expect(await search).toBeNull();
    expect(activeCity()?.title).toBe('Hamlet');
  });

  // The two results differ on purpose: undefined means that the device failed and the caller may
  // say so, null that the user has already seen a dialog.
  it('changes nothing if the user has denied the permission or the device finds no position', async () => {
    latitude = null;
    expect(await geolocation.getCurrentPosition(false, true, true)).toBeUndefined();
    expect(alert).not.toHaveBeenCalled();
    checkPermissions.mockResolvedValue('denied');
    expect(await geolocation.getCurrentPosition(false, true, true)).toBeNull();
    expect(alert).toHaveBeenCalledOnce();
    expect([activeCity(), store.getObject('position')]).toEqual([null, null]);
  });

  // The surroundings move only beyond 500 m. The last chosen city is saved again only if the
  // nearest city's name changes, so the last row updates the active city alone.
  it.each([
    { meters: 400, before: 'Far away', moved: false, saved: false },
    { meters: 600, before: 'Far away', moved: true, saved: true },
    { meters: 600, before: 'Town', moved: true, saved: false },
  ])(
    'updates the surroundings on return to the app: $moved, after $meters m, when $before was the nearest city',
    async (how) => {
      const around = { title: 'around me', id: 'around_me', location: { lat: 0, lon: 0 }, nearestCity: how.before };
      store.setObject('city', around);
      store.setObject('lastMainCitySelected', around);
      latitude = how.meters / 1000 / kmPerDegree;
      // The service reacts only when `isActive` changes to true, so the app first goes to the
      // background.
      store.setObject('appState', { isActive: false });
      store.setObject('appState', { isActive: true });
      // The service stores the position and then updates the city without waiting in between, so
      // the city is settled once the position appears.
      await vi.waitFor(() => expect(store.getObject('position')).not.toBeNull());
      await Promise.resolve();
      const expected = { title: 'around me', nearestCity: 'Town', nearestCityDistance: 3 };
      const now = how.moved ? { ...expected, location: { lat: latitude, lon: 0 } } : around;
      expect(activeCity()).toEqual(now);
      expect(store.getObject('lastMainCitySelected')).toEqual(how.saved ? now : around);
    },
  );

  // Declining saves the city's id on the device. Only a start compares the nearest city with that
  // id, so an explicit request asks again.
  it("doesn't offer a declined far city again at the next start, but does on request", async () => {
    goTo(200);
    alert.mockResolvedValue(true);
    // Passing a callback is what marks the call as a start; without it, the saved refusal would be
    // ignored.
    const start = () => geolocation.goToUser(async () => undefined);
    await start();
    await start();
    expect(alert).toHaveBeenCalledTimes(1);
    await geolocation.getCurrentPosition(false, true, true);
    expect(alert).toHaveBeenCalledTimes(2);
  });

  it('keeps the chosen city when the user returns to the app in another place', async () => {
    for (const slot of ['city', 'lastMainCitySelected'] as const) store.setObject(slot, hamlet);
    // At 60 km the nearest city would be accepted without a question, so only the rule that a
    // chosen city isn't followed keeps `hamlet`.
    goTo(60);
    store.setObject('appState', { isActive: true });
    // Lets the pending promises finish, since nothing returns the promise of the update that
    // `appState` started.
    await new Promise((resolve) => setTimeout(resolve));
    expect([activeCity(), store.getObject('lastMainCitySelected')]).toEqual([hamlet, hamlet]);
  });

  it('shows no alert on return to the app if the permission is withdrawn while the position is read', async () => {
    store.setObject('city', { title: 'around me', location: { lat: 1, lon: 0 }, nearestCity: 'Town' });
    // Only the first check is granted. One check in total proves that the failed reading doesn't
    // lead to a second one, which would open the dialog.
    checkPermissions.mockResolvedValueOnce('granted').mockResolvedValue('denied');
    latitude = null;
    store.setObject('appState', { isActive: true });
    await new Promise((resolve) => setTimeout(resolve));
    expect([checkPermissions.mock.calls.length, alert.mock.calls.length]).toEqual([1, 0]);
  });

  // The setting stops only the automatic update on return. An explicit call checks the device's
  // permission, not this setting.
  it('reads the position only on request if the user has turned the location off in the settings', async () => {
    store.setObject('currentUser', { allowLocation: false });
    store.setObject('city', { title: 'around me', location: { lat: 1, lon: 0 }, nearestCity: 'Town' });
    store.setObject('appState', { isActive: true });
    await new Promise((resolve) => setTimeout(resolve));
    expect(store.getObject('position')).toBeNull();
    expect(await geolocation.getCurrentPosition()).toBeDefined();
  });

  // Without a unit the result is in miles: one degree along the equator is 111.19 km, and 111.19 /
  // 1.609344 gives 69.09.
  it('calculates distances in several units', () => {
    expect(geolocation.distance(1.1, 2.2, 1.1, 2.2, 'meters')).toBe(0);
    expect(geolocation.distance(0, 0, 0, 1, 'kilometers')).toBeCloseTo(111.19, 2);
    expect(geolocation.distance(0, 0, 0, 1)).toBeCloseTo(69.09, 2);
  });
});
