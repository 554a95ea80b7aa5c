import { Capacitor } from '@capacitor/core';
import { Geolocation, type Position } from '@capacitor/geolocation';
import type { Location } from 'app/api/models/location';

const POSITION_TIMEOUT_MS = 5000;

/** Asks the device once where it is; fails when it doesn't tell in time. A played phone has the browser's position. */
export async function readPosition(): Promise<Location> {
  const onPhone = Capacitor.isNativePlatform();
  // The time starts when the user has answered the phone's question. A browser sees to that by itself.
  if (onPhone) await Geolocation.requestPermissions();

  let watch: Promise<string>;
  const firstAnswer = new Promise<Position>((resolve, reject) => {
    watch = Geolocation.watchPosition({ enableHighAccuracy: true, timeout: POSITION_TIMEOUT_MS }, (position, error) =>
      position ? resolve(position) : reject(error),
    );
    watch.catch(reject);
    if (onPhone) setTimeout(() => reject(new Error('No position in time')), POSITION_TIMEOUT_MS);
  });
  try {
    const { latitude, longitude } = (await firstAnswer).coords;
    return { lat: latitude, lon: longitude };
  } finally {
    // The answer may be there before the watch has an id.
    void watch!.then((id) => Geolocation.clearWatch({ id })).catch(() => undefined);
  }
}
