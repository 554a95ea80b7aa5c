/*
 * Derives a development environment from the production one by pointing most outside services to
 * routes of a local backend. Whatever isn't overridden, such as `links` or `storePages`, keeps its
 * production value. The addresses are computed once, when the module loads, so `LOCAL_BACKEND`
 * must be set before that.
 */
import type { Environment } from './environment.model';
import { environment as production } from './environment.production';

declare global {
  /** Address of the local backend. Browser tests set it, because each of their backends has its own port. */
  var LOCAL_BACKEND: string | undefined;
}

const localBackend = globalThis.LOCAL_BACKEND ?? 'http://localhost:8101';
const welcomePage = `${location.origin}/welcome/`;

const bookingPage = (provider: string) => `${localBackend}/booking-providers/${provider}`;

/**
 * A nested object here replaces the whole production object, not single fields. Groups such as
 * `mapbox` and `stripe` therefore spread their production values again, which keeps their tokens
 * while the address changes.
 */
export const environment: Environment = {
  ...production,
  production: false,
  awsEnv: 'dev',
  localBackend,

  pages: {
    help: `${localBackend}/help-site/`,
    blog: `${localBackend}/help-site/blog`,
    website: `${localBackend}/help-site/website`,
  },
  appWindowUrls: { ios: welcomePage, android: welcomePage },
  redirectUrls: { ios: welcomePage },

  aws: { s3Url: `${localBackend}/public/`, snsEnv: 'dev', videoBucket: `${localBackend}/public` },
  mapbox: { ...production.mapbox, address: localBackend },
  stripe: { ...production.stripe, script: `${localBackend}/payments/client.js` },
  fidel: {
    ...production.fidel,
    script: `${localBackend}/card-linking/form.js`,
    logo: `${location.origin}/assets/logo/icon.png`,
  },
  profiles: { facebook: `${localBackend}/profiles/facebook`, google: `${localBackend}/profiles/google` },
  ipLocation: `${localBackend}/ip?callback=callback`,
  partnerBookings: bookingPage('designMyNight'),
  bookingProviders: {
    openTable: bookingPage('openTable'),
    resDiary: bookingPage('resDiary'),
    resDiaryWidget: bookingPage('resDiaryWidget'),
    sevenRooms: bookingPage('sevenRooms'),
    resy: bookingPage('resy'),
    tock: bookingPage('tock'),
    dineplan: bookingPage('dineplan'),
  },
  rollbar: { ...production.rollbar, endpoint: `${localBackend}/reports/errors` },
  firebase: { ...production.firebase, shortLinks: `${localBackend}/short-links` },
};
