import { App } from '@capacitor/app';
import { Capacitor, type PermissionState } from '@capacitor/core';
import { Geolocation, type Position } from '@capacitor/geolocation';
import type { Location } from 'app/api/models/location';

const options = { enableHighAccuracy: true, timeout: 5000 };
/** Browsers don't tell when their user leaves the question unanswered. */
const longestQuestion = 20_000;

// A played phone has the browser's position.
const onPhone = Capacitor.isNativePlatform();

export async function positionPermission(): Promise<PermissionState> {
  if (onPhone) {
    const { location, coarseLocation } = await Geolocation.checkPermissions();
    // On Android, users may tell only roughly where they are. That is enough to find their city.
    return coarseLocation === 'granted' ? coarseLocation : location;
  }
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
  let permission = await Geolocation.checkPermissions();
  if (permission.coarseLocation !== 'granted') permission = await Geolocation.requestPermissions();
  // Android would ask whoever has just refused once more.
  if (permission.coarseLocation !== 'granted') throw new Error('The user keeps the position');
  // Nor does it take it for an answer that the user tells only roughly where they are.
  const enableHighAccuracy = permission.location === 'granted';

  let watch: Promise<string>;
  let limit: ReturnType<typeof limitTime>;
  const firstAnswer = new Promise<Position>((resolve, reject) => {
    watch = Geolocation.watchPosition({ ...options, enableHighAccuracy }, (position, error) =>
      position ? resolve(position) : reject(error),
    );
    watch.catch(reject);
    limit = limitTime(() => reject(new Error('No position in time')));
  });
  try {
    return await firstAnswer;
  } finally {
    limit!.end();
    // The answer may be there before the watch has an id.
    void watch!.then((id) => Geolocation.clearWatch({ id })).catch(() => undefined);
  }
}

/** Android may ask first whether to switch on what finds the position. Meanwhile the app pauses, and no time passes. */
function limitTime(tooLate: () => void) {
  let timer: ReturnType<typeof setTimeout>;
  const stop = () => clearTimeout(timer);
  const start = () => {
    stop();
    timer = setTimeout(tooLate, options.timeout);
  };
  start();
  const listeners = [App.addListener('pause', stop), App.addListener('resume', start)];
  return {
    end(): void {
      stop();
      for (const listener of listeners) void listener.then(({ remove }) => remove());
    },
  };
}
