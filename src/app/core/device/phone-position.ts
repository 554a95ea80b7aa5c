import type { AppPlugin } from '@capacitor/app';
import type { PermissionState } from '@capacitor/core';
import type { GeolocationPlugin, PermissionStatus, Position } from '@capacitor/geolocation';

/** On Android, users may tell only roughly where they are. That is enough to find their city. */
export function mayLocate({ location, coarseLocation }: PermissionStatus): PermissionState {
  return coarseLocation === 'granted' ? coarseLocation : location;
}

/** Asks for the permission if need be, and fails without it. */
export async function askPhone(phone: GeolocationPlugin, app: AppPlugin, timeout: number): Promise<Position> {
  let permission = await phone.checkPermissions();
  if (mayLocate(permission) !== 'granted') permission = await phone.requestPermissions();
  // A watch would ask whoever has just refused once more.
  if (mayLocate(permission) !== 'granted') throw new Error('The user keeps the position');
  // It would also ask for more than a rough position.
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
    // The answer may be there before the watch has an id.
    void watch!.then((id) => phone.clearWatch({ id })).catch(() => undefined);
  }
}

/** Android may ask first whether to switch on what finds the position. Meanwhile the app pauses, and no time passes. */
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
