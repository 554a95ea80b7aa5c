import { Capacitor, type PermissionState } from '@capacitor/core';
import { Geolocation, type Position } from '@capacitor/geolocation';
import type { Location } from 'app/api/models/location';

const options = { enableHighAccuracy: true, timeout: 5000 };
/** Browsers don't tell when their user leaves the question unanswered. */
const longestQuestion = 20_000;

// A played phone has the browser's position.
const onPhone = Capacitor.isNativePlatform();

export async function positionPermission(): Promise<PermissionState> {
  if (onPhone) return (await Geolocation.checkPermissions()).location;
  // Some browsers can't tell the permission; they ask the user when they are asked for the position.
  return (await navigator.permissions?.query({ name: 'geolocation' }))?.state ?? 'prompt';
}

/** Asks the device once where it is; fails when it doesn't tell in time. */
export async function readPosition(): Promise<Location> {
  const { latitude, longitude } = (await (onPhone ? askPhone() : askBrowser())).coords;
  return { lat: latitude, lon: longitude };
}

function askBrowser(): Promise<GeolocationPosition> {
  const { geolocation } = navigator;
  let watch: number;
  return new Promise<GeolocationPosition>((resolve, reject) => {
    watch = geolocation.watchPosition(resolve, reject, options);
    setTimeout(() => reject(new Error('No answer from the user')), longestQuestion);
  }).finally(() => geolocation.clearWatch(watch));
}

async function askPhone(): Promise<Position> {
  // The time starts when the user has answered the phone's question.
  await Geolocation.requestPermissions();
  let watch: Promise<string>;
  const firstAnswer = new Promise<Position>((resolve, reject) => {
    watch = Geolocation.watchPosition(options, (position, error) => (position ? resolve(position) : reject(error)));
    watch.catch(reject);
    setTimeout(() => reject(new Error('No position in time')), options.timeout);
  });
  try {
    return await firstAnswer;
  } finally {
    // The answer may be there before the watch has an id.
    void watch!.then((id) => Geolocation.clearWatch({ id })).catch(() => undefined);
  }
}
