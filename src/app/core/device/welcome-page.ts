import { Capacitor } from '@capacitor/core';
import { environment } from 'environments/environment';
import { isAndroid } from './platform';

const { ios, android } = environment.appWindowUrls;

/** The address at which the app starts again after a sign-out, or to complete a sign-in on a provider's page. */
export const welcomePage = Capacitor.isNativePlatform()
  ? isAndroid
    ? android
    : ios
  : `${globalThis.location.origin}/welcome/`;
