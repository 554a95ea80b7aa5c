/*
 * Runs `askPhone` against a fake plugin and a fake app. The tests decide when the watch answers,
 * and fire the app's pause and resume events by hand through the listeners that `askPhone` has
 * registered.
 */
import type { AppPlugin } from '@capacitor/app';
import type { GeolocationPlugin, WatchPositionCallback } from '@capacitor/geolocation';
import { askPhone, mayLocate } from './phone-position';

const permission = (location: string, coarseLocation = location) => ({ location, coarseLocation });

describe('askPhone', () => {
  const listeners = new Map<string, () => void>();
  const app = {
    addListener: async (event: string, listener: () => void) => {
      listeners.set(event, listener);
      return { remove: async () => listeners.delete(event) };
    },
  } as unknown as AppPlugin;
  const phone = {
    checkPermissions: vi.fn(),
    requestPermissions: vi.fn(),
    watchPosition: vi.fn<(options: object, answer: WatchPositionCallback) => Promise<string>>(),
    clearWatch: vi.fn(async () => undefined),
  };
  const ask = () => askPhone(phone as unknown as GeolocationPlugin, app, 5000);

  beforeEach(() => {
    // This also drops what a test has set on the mocks, so the watch needs its id again. By
    // default it returns an id but never a position.
    vi.resetAllMocks();
    phone.watchPosition.mockResolvedValue('watch');
  });

  afterEach(() => vi.useRealTimers());

  it('accepts an approximate position, and doesn’t ask for an exact one', async () => {
    const rough = permission('denied', 'granted');
    const position = { coords: { latitude: -33.92, longitude: 18.42 } };
    phone.checkPermissions.mockResolvedValue(rough);
    phone.watchPosition.mockImplementation(async (_, answer) => {
      // The position arrives before the watch has its id, so `askPhone` must wait for the id
      // before it can clear the watch.
      answer(position as never);
      return 'watch';
    });
    expect(mayLocate(rough as never)).toBe('granted');
    expect(await ask()).toBe(position);
    expect(phone.requestPermissions).not.toHaveBeenCalled();
    // High accuracy follows `location`, which is "denied" here, and not the "granted" that
    // `mayLocate` returns.
    expect(phone.watchPosition.mock.lastCall![0]).toMatchObject({ enableHighAccuracy: false });
  });

  it('asks for the permission only once', async () => {
    phone.checkPermissions.mockResolvedValue(permission('prompt'));
    phone.requestPermissions.mockResolvedValue(permission('prompt-with-rationale'));
    await expect(ask()).rejects.toThrow();
    expect(phone.watchPosition).not.toHaveBeenCalled();
  });

  it('times out after five seconds, not counting the time in which the phone asks the user something', async () => {
    vi.useFakeTimers();
    phone.checkPermissions.mockResolvedValue(permission('granted'));
    const fail = vi.fn();
    // Not awaited, since the promise settles only once the fake clock moves. The handler is
    // attached at once, so that the rejection doesn't count as unhandled.
    void ask().catch(fail);
    await vi.advanceTimersByTimeAsync(4000);
    listeners.get('pause')!();
    await vi.advanceTimersByTimeAsync(60_000);
    // Resuming starts a full new timeout, and the first 4000 ms don't count: 4000 ms from here is
    // still in time, 5000 ms is not.
    listeners.get('resume')!();
    await vi.advanceTimersByTimeAsync(4000);
    expect(fail).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(1000);
    expect(fail).toHaveBeenCalledOnce();
    expect(phone.clearWatch).toHaveBeenCalledWith({ id: 'watch' });
    expect(listeners.size).toBe(0);
  });
});
