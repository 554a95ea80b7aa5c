import { Capacitor } from '@capacitor/core';

/** `?device=ios` or `?device=android` in the start page's address makes a development build answer as that phone. */
export const playedDevice = DEVELOPMENT_TOOLS ? new URLSearchParams(location.search).get('device') : null;

const platform = playedDevice ?? Capacitor.getPlatform();

export const isNative = playedDevice !== null || Capacitor.isNativePlatform();
export const isIos = platform === 'ios';
export const isAndroid = platform === 'android';
