/*
 * Completes the values of `deployment` with the app's version, its addresses inside the phones'
 * web views and the link patterns of social networks. The development environment starts from this
 * object too, so a change here also reaches development builds wherever they don't override it.
 */
import { version } from '../../package.json';
import { deployment } from './deployment';
import type { Environment } from './environment.model';

/**
 * Both Uber addresses below append this after their own `?`, so it must not start with `?` or `&`.
 */
const rideQuery = `client_id=${deployment.uberClientId}&action=setPickup`;

/**
 * `deployment` comes first, so a key of the same name below would win over it.
 */
export const environment: Environment = {
  ...deployment,
  production: true,
  awsEnv: 'prod',
  appVersion: version,

  appWindowUrls: { ios: 'capacitor://localhost/welcome/', android: 'http://localhost/welcome/' },
  redirectUrls: { ios: 'capacitor://localhost/welcome/' },

  profiles: {
    facebook: 'https://graph.facebook.com/v6.0/me',
    google: 'https://people.googleapis.com/v1/people/me',
  },
  links: {
    android: {
      facebook: 'intent://{{username}}#Intent;package=com.facebook.katana;scheme=fb;end',
      instagram: 'intent://instagram.com/_u/{{username}}/#Intent;package=com.instagram.android;scheme=https;end',
      twitter: 'intent://user?screen_name={{username}}#Intent;package=com.twitter.android;scheme=twitter;end',
    },
    ios: {
      facebook: 'fb://profile/',
      instagram: 'instagram://user?username=',
      twitter: 'twitter://user?screen_name=',
    },
    web: {
      facebook: 'https://www.facebook.com/',
      instagram: 'https://www.instagram.com/',
      twitter: 'https://twitter.com/',
      tiktok: 'https://www.tiktok.com/@',
    },
  },
  uber: `uber://?${rideQuery}`,
  uberWeb: `https://m.uber.com/ul/?${rideQuery}`,

  impersonateUserId: null,
};
