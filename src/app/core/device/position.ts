import { App } from '@capacitor/app';
import { Capacitor, type PermissionState } from '@capacitor/core';
import { Geolocation } from '@capacitor/geolocation';
import type { Location } from 'app/api/models/location';
import { askPhone, mayLocate } from './phone-position';

const options = { enableHighAccuracy: true, timeout: 5000 };
/**
 * In ms. How long to wait for a position in a browser. If the user ignores the permission prompt, the browser never
 * responds.
 */
const longestQuestion = 20_000;

// A simulated phone uses the browser's position.
const onPhone = Capacitor.isNativePlatform();

export async function positionPermission(): Promise<PermissionState> {
  if (onPhone) return mayLocate(await Geolocation.checkPermissions());
  // Some browsers can't report the permission's state. Return "prompt" then, since they ask the user as soon as the app
  // requests the position.
  return (await navigator.permissions?.query({ name: 'geolocation' }))?.state ?? 'prompt';
}

/** Reads the device's position once. Rejects if the user refuses, or if it takes too long. */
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
