/*
 * Tests `positionPermission` and `readPosition` together with the real `askPhone` beneath them;
 * only the Capacitor plugins are replaced. The module under test decides while loading whether it
 * runs on a phone, so it is imported late, after that answer has been faked.
 */
import { Capacitor } from '@capacitor/core';
import type { WatchPositionCallback } from '@capacitor/geolocation';

const phone = {
  checkPermissions: vi.fn(),
  requestPermissions: vi.fn(),
  watchPosition: vi.fn<(options: object, answer: WatchPositionCallback) => Promise<string>>(),
  clearWatch: vi.fn(async () => undefined),
};
// The factory runs when './position' is first imported, in `beforeAll`. By then `phone` exists; a
// static import of './position' would run it too early.
vi.mock('@capacitor/geolocation', () => ({ Geolocation: phone }));
const app = new Map<string, () => void>();
vi.mock('@capacitor/app', () => ({
  App: {
    addListener: async (event: string, listener: () => void) => {
      app.set(event, listener);
      return { remove: async () => app.delete(event) };
    },
  },
}));

const permission = (location: string, coarseLocation = location) => ({ location, coarseLocation });
const coords = { latitude: -33.92, longitude: 18.42 };

describe('the position of a phone', () => {
  let position: typeof import('./position');

  beforeAll(async () => {
    // Must come before the import, which stores the result in `onPhone`. Restoring the spy
    // afterwards doesn't change that constant.
    const isNative = vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(true);
    position = await import('./position');
    isNative.mockRestore();
  });

  beforeEach(() => {
    vi.useFakeTimers();
    vi.clearAllMocks();
    // `clearAllMocks` forgets calls but not implementations, so this also replaces the answering
    // watch that an earlier test may have set.
    phone.watchPosition.mockResolvedValue('watch');
  });

  afterEach(() => vi.useRealTimers());

  it('is enough when the user tells it only roughly', async () => {
    phone.checkPermissions.mockResolvedValue(permission('denied', 'granted'));
    phone.watchPosition.mockImplementation(async (_, answer) => {
      answer({ coords } as never);
      return 'watch';
    });
    expect(await position.positionPermission()).toBe('granted');
    // `readPosition` renames the plugin's `latitude` and `longitude` to `lat` and `lon`.
    expect(await position.readPosition()).toEqual({ lat: -33.92, lon: 18.42 });
    expect(phone.requestPermissions).not.toHaveBeenCalled();
    expect(phone.watchPosition.mock.lastCall![0]).toMatchObject({ enableHighAccuracy: false });
  });

  it('is asked for once', async () => {
    phone.checkPermissions.mockResolvedValue(permission('prompt'));
    phone.requestPermissions.mockResolvedValue(permission('prompt-with-rationale'));
    await expect(position.readPosition()).rejects.toThrow();
    // "prompt-with-rationale" isn't "granted", so `askPhone` rejects before it starts a watch,
    // which could ask again.
    expect(phone.watchPosition).not.toHaveBeenCalled();
  });

  it('may take five seconds, without the time in which the phone asks its user something', async () => {
    phone.checkPermissions.mockResolvedValue(permission('granted'));
    const answer = vi.fn();
    void position.readPosition().catch(answer);
    await vi.advanceTimersByTimeAsync(4000);
    app.get('pause')!();
    await vi.advanceTimersByTimeAsync(60_000);
    app.get('resume')!();
    // The limit of 5000 ms restarted on resume: after 4000 ms it still runs, and the next 1000 ms
    // end it.
    await vi.advanceTimersByTimeAsync(4000);
    expect(answer).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(1000);
    expect(answer).toHaveBeenCalledOnce();
    expect(phone.clearWatch).toHaveBeenCalledWith({ id: 'watch' });
    // Both listeners must be gone, or each reading would leave a pair behind.
    expect(app.size).toBe(0);
  });
});
