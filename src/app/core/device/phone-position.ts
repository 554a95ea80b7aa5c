import type { AppPlugin } from '@capacitor/app';
import type { PermissionState } from '@capacitor/core';
import type { GeolocationPlugin, PermissionStatus, Position } from '@capacitor/geolocation';

/**
 * Returns the state of the location permission. Android users may share only an approximate location. This counts as
 * granted, since it is enough to find their city.
 */
export function mayLocate({ location, coarseLocation }: PermissionStatus): PermissionState {
  return coarseLocation === 'granted' ? coarseLocation : location;
}

/**
 * Reads the phone's position. Asks for the permission if needed, and rejects without it, or after the timeout (in
 * ms).
 */
export async function askPhone(phone: GeolocationPlugin, app: AppPlugin, timeout: number): Promise<Position> {
  let permission = await phone.checkPermissions();
  if (mayLocate(permission) !== 'granted') permission = await phone.requestPermissions();
  // Stop if the user has refused, since `watchPosition` would ask again.
  if (mayLocate(permission) !== 'granted') throw new Error('The user keeps the position');
  // If the user shares only an approximate location, `watchPosition` with high accuracy would ask for the exact one.
  const enableHighAccuracy = permission.location === 'granted';

  let watch: Promise<string>;
  let endLimit: () => void;
  const firstAnswer = new Promise<Position>((resolve, reject) => {
    watch = phone.watchPosition({ enableHighAccuracy, timeout }, (position, error) =>
      position ? resolve(position) : reject(error),
    );
    watch.catch(reject);
    endLimit = limitTime(app, timeout, () => reject(new Error('No position in time')));
  });
  try {
    return await firstAnswer;
  } finally {
    endLimit!();
    // The position may arrive before the watch has an id: wait for the id, then end the watch.
    void watch!.then((id) => phone.clearWatch({ id })).catch(() => undefined);
  }
}

/**
 * Calls `tooLate` after the timeout. If Android first asks the user to turn on location services, the app is paused,
 * and the timeout starts again afterwards. Returns a function that cancels the timeout.
 */
function limitTime(app: AppPlugin, timeout: number, tooLate: () => void): () => void {
  let timer: ReturnType<typeof setTimeout>;
  const stop = () => clearTimeout(timer);
  const start = () => {
    stop();
    timer = setTimeout(tooLate, timeout);
  };
  start();
  const listeners = [app.addListener('pause', stop), app.addListener('resume', start)];
  return () => {
    stop();
    for (const listener of listeners) void listener.then(({ remove }) => remove());
  };
}
