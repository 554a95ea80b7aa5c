import { App } from '@capacitor/app';
import { Capacitor, type PermissionState } from '@capacitor/core';
import { Geolocation } from '@capacitor/geolocation';
import type { Location } from 'app/api/models/location';
import { askPhone, mayLocate } from './phone-position';

const options = { enableHighAccuracy: true, timeout: 5000 };
/** Browsers don't tell when their user leaves the question unanswered. */
const longestQuestion = 20_000;

// A played phone has the browser's position.
const onPhone = Capacitor.isNativePlatform();

export async function positionPermission(): Promise<PermissionState> {
  if (onPhone) return mayLocate(await Geolocation.checkPermissions());
  // Some browsers can't tell the permission; they ask the user when they are asked for the position.
  return (await navigator.permissions?.query({ name: 'geolocation' }))?.state ?? 'prompt';
}

/** Asks the device once where it is; fails when it doesn't tell in time. */
export async function readPosition(): Promise<Location> {
  const answer = onPhone ? askPhone(Geolocation, App, options.timeout) : askBrowser();
  const { latitude, longitude } = (await answer).coords;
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
