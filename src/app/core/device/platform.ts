import { Capacitor } from '@capacitor/core';

const fromStartAddress = (name: string) => new URLSearchParams(location.search).get(name) || null;

/**
 * With `?device=ios` or `?device=android` in the address of the start page, a development build simulates that phone.
 */
export const playedDevice = DEVELOPMENT_TOOLS ? fromStartAddress('device') : null;

/** With `?open=<link>`, a development build opens the link as if another app had sent it. */
export const playedLink = DEVELOPMENT_TOOLS ? fromStartAddress('open') : null;

const platform = playedDevice ?? Capacitor.getPlatform();

export const isNative = playedDevice !== null || Capacitor.isNativePlatform();
export const isIos = platform === 'ios';
export const isAndroid = platform === 'android';

/** Whether the browser's engine is Safari's, which all browsers and apps on iPhones use. */
export const isWebKit = navigator.vendor.startsWith('Apple');
