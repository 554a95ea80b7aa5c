/**
 * Everything that a deployment supplies: keys, ids and addresses of its outside services.
 * The values here are placeholders of the right form. All of them are public identifiers
 * that ship inside the app; a service's secret key never belongs here.
 */
const website = 'zelk-trovane.example/';
/**
 * Unlike `website`, this is a bare host name without a slash at the end. The test of the phone
 * projects compares it unchanged with the link hosts in the Android manifest and, after
 * `applinks:`, with the associated domains of the iOS project.
 */
const webApp = 'web.zelk-trovane.example';
const mediaHost = 'https://media.zelk-trovane.example';

const appStoreId = '1000000000';

/**
 * The production environment spreads this object, so a key added here also appears there, and in
 * the development environment unless that overrides it. `website` must keep its form, without a
 * scheme and with one slash at the end: `fidel.logo` appends `assets/logo/icon.png` directly, and
 * the test of the phone projects removes only the first slash to get the host name. That test also
 * parses both dynamic links as URLs, so they need their scheme. Both backends need the same
 * fields, since `buildRecord` accepts either, and both must be in the one region that
 * `backend-record.ts` sets for all services.
 */
export const deployment = {
  website,
  webApp,
  pages: { help: `https://help.${website}`, blog: `https://blog.${website}`, website: `https://${website}` },
  socialAccounts: { facebook: 'zelktrovane', instagram: 'zelktrovane', twitter: 'zelktrovane' },
  aws: { s3Url: `${mediaHost}/public/`, snsEnv: 'prod', videoBucket: `${mediaHost}/videos/public` },

  mapbox: { publicToken: `pk.${'0'.repeat(76)}.${'0'.repeat(22)}`, address: 'https://api.mapbox.com' },
  stripe: { publicToken: `pk_live_${'0'.repeat(99)}`, script: 'https://js.stripe.com/v3/' },
  apple: { merchantId: 'merchant.app.com.zelk', relayDomain: 'privaterelay.appleid.com' },
  google: {
    apiKey: '0'.repeat(39),
    geo: 'https://maps.googleapis.com/maps/api/geocode/json?latlng=',
  },
  facebook: { appId: '0'.repeat(16) },
  fidel: {
    programId: '00000000-0000-4000-8000-000000000000',
    sdk_key: 'pk_live_00000000-0000-4000-8000-000000000000',
    script: 'https://resources.fidel.uk/sdk/js/v2/fidel.js',
    logo: `https://${website}assets/logo/icon.png`,
  },
  firebase: {
    dynamicLink: 'https://app.zelk-trovane.example',
    shareDynamicLink: 'https://share.zelk-trovane.example',
    apiKey: '0'.repeat(39),
    /** Address of the service that creates short links. If empty, users share the long links. */
    shortLinks: '',
  },

  rollbar: { accessToken: '0'.repeat(32) },
  mixpanel: { token: '0'.repeat(32) },
  /** `src/index.html` contains the same id, for browsers without JavaScript: change both together. */
  pixel: { id: '000000000000000' },
  ipLocation: 'https://ip.zelk-trovane.example/json/?callback=callback',

  partnerBookings: 'https://bookings.partner.example',
  bookingProviders: {
    openTable: 'https://booking.opentable.example',
    resDiary: 'https://www.resdiary.example',
    resDiaryWidget: 'https://booking.resdiary.example',
    sevenRooms: 'https://www.sevenrooms.example',
    resy: 'https://widgets.resy.example',
    tock: 'https://www.tock.example',
    dineplan: 'https://booking.dineplan.example',
  },
  resyPartner: 'zelk-trovane',
  uberClientId: '0'.repeat(32),
  lyftPartnerId: '0'.repeat(12),

  shareImages: {
    general: `${mediaHost}/share/general.jpg`,
    place: `${mediaHost}/share/place.jpg`,
    list: `${mediaHost}/share/list.jpg`,
  },
  appStoreId,
  storePages: {
    android: 'https://play.google.com/store/apps/details?id=com.app.zelk',
    ios: `https://apps.apple.com/app/id${appStoreId}`,
  },

  safetyNumber: '888',
  operatorMailDomain: 'zelk-trovane.example',
  teamAddress: 'team@zelk-trovane.example',
  bookingsAddress: 'bookings@zelk-trovane.example',
  operatorAccount: { id: 'publisher-zelk-trovane', username: 'zelk-trovane' },

  productionBackend: {
    identityPoolId: 'eu-west-1:00000000-0000-4000-8000-000000000001',
    userPoolId: 'eu-west-1_000000001',
    clientId: '00000000000000000000000001',
    signInDomain: 'login.zelk-trovane.example',
    filesBucket: 'zelk-files-prod',
    graphqlEndpoint: 'https://api.zelk-trovane.example/graphql',
    analyticsId: '00000000000000000000000000000001',
  },
  developmentBackend: {
    identityPoolId: 'eu-west-1:00000000-0000-4000-8000-000000000002',
    userPoolId: 'eu-west-1_000000002',
    clientId: '00000000000000000000000002',
    signInDomain: 'login.dev.zelk-trovane.example',
    filesBucket: 'zelk-files-dev',
    graphqlEndpoint: 'https://api.dev.zelk-trovane.example/graphql',
    analyticsId: '00000000000000000000000000000002',
  },
};
