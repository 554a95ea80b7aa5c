import { Capacitor } from '@capacitor/core';

const fromStartAddress = (name: string) => new URLSearchParams(location.search).get(name) || null;

/** `?device=ios` or `?device=android` in the start page's address makes a development build answer as that phone. */
export const playedDevice = DEVELOPMENT_TOOLS ? fromStartAddress('device') : null;

/** `?open=<link>` makes a development build take the link as one that another app has handed over. */
export const playedLink = DEVELOPMENT_TOOLS ? fromStartAddress('open') : null;

const platform = playedDevice ?? Capacitor.getPlatform();

export const isNative = playedDevice !== null || Capacitor.isNativePlatform();
export const isIos = platform === 'ios';
export const isAndroid = platform === 'android';
