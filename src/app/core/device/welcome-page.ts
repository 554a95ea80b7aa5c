import { Capacitor } from '@capacitor/core';
import { environment } from 'environments/environment';
import { isAndroid } from './platform';

const { ios, android } = environment.appWindowUrls;

/** The address at which the app starts anew for whoever signs in or has signed out. */
export const welcomePage = Capacitor.isNativePlatform()
  ? isAndroid
    ? android
    : ios
  : `${globalThis.location.origin}/welcome/`;
