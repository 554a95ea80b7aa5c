import { Capacitor } from '@capacitor/core';
import { environment } from 'environments/environment';
import { isAndroid } from './platform';

const { ios, android } = environment.appWindowUrls;

/** The address that the app loads after a sign-out, and to complete a sign-in with a provider such as Google. */
export const welcomePage = Capacitor.isNativePlatform()
  ? isAndroid
    ? android
    : ios
  : `${globalThis.location.origin}/welcome/`;
