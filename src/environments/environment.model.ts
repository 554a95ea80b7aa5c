export type SocialNetwork = 'facebook' | 'instagram' | 'twitter' | 'tiktok';

export interface Environment {
  production: boolean;
  awsEnv: string;
  appVersion: string;

  /** Host name of the product website, ending in "/", without a scheme. */
  website: string;
  /** Host name of the app for browsers. */
  webApp: string;
  /** What the operator has on the web; the help site ends in "/". */
  pages: { help: string; blog: string; website: string };
  /** The operator's own accounts. */
  socialAccounts: Record<'facebook' | 'instagram' | 'twitter', string>;
  /** The app's own welcome page inside the web view. */
  appWindowUrls: { ios: string; android: string };
  /** Where the hosted sign-in page returns to. */
  redirectUrls: { ios: string };

  aws: { s3Url: string; snsEnv: string; videoBucket: string };
  /** Address of the local backend that stands in for the hosted services. */
  localBackend?: string;

  /** The service that draws the map. */
  mapbox: { publicToken: string; address: string };
  /** Takes card payments; the script is its client for browsers. */
  stripe: { publicToken: string; script: string };
  /** Addresses at the relay domain hide the users' own. */
  apple: { merchantId: string; relayDomain: string };
  /** Where the sign-in providers tell who a user is. */
  profiles: { facebook: string; google: string };
  google: { apiKey: string; geo: string };
  facebook: { appId: string };
  /** Links payment cards; the script is its form for browsers, which shows the logo. */
  fidel: { programId: string; sdk_key: string; script: string; logo: string };
  firebase: { dynamicLink: string; shareDynamicLink: string; apiKey: string; shortLinks: string };

  /** Access token of the error-reporting service. Without an `endpoint` reports go to the service itself. */
  rollbar: { accessToken: string; endpoint?: string };
  /** Project token of product analytics. */
  mixpanel: { token: string };
  pixel: { id: string };

  /** Address that answers with the position of the device's network address, wrapped in "callback(...)". */
  ipLocation: string;

  /** Where profiles begin: in the networks' apps, for those that open one, and on the web. */
  links: Record<'android' | 'ios', Partial<Record<SocialNetwork, string>>> & { web: Record<SocialNetwork, string> };
  /** The booking pages of the partner that takes bookings for many venues. */
  partnerBookings: string;
  /** The hosts of the other providers' booking pages. */
  bookingProviders: Record<
    'openTable' | 'resDiary' | 'resDiaryWidget' | 'sevenRooms' | 'resy' | 'tock' | 'dineplan',
    string
  >;
  /** What Resy knows the app by. */
  resyPartner: string;
  uber: string;
  uberWeb: string;
  lyftPartnerId: string;

  /** Pictures shown with a shared link whose subject has none of its own. */
  shareImages: { general: string; place: string; list: string };
  appStoreId: string;
  storePages: { android: string; ios: string };

  safetyNumber: string;
  /** Addresses at this domain belong to the operator and are never offered for contact. */
  operatorMailDomain: string;
  /** Takes the mail of users who can't write in the app. */
  teamAddress: string;
  /** Takes the bookings of rewards whose venue has no address of its own. */
  bookingsAddress: string;
  /** Takes part in the users' conversations with the operator. */
  operatorAccount: { id: string; username: string };

  /** Outside production builds only: fetch this user's record in place of the signed-in user's. */
  impersonateUserId: string | null;
}

/** What the backend's client library is configured with. */
export interface BackendRecord {
  aws_project_region: string;
  aws_cognito_identity_pool_id: string;
  aws_cognito_region: string;
  aws_user_pools_id: string;
  aws_user_pools_web_client_id: string;
  oauth: {
    domain: string;
    scope: string[];
    redirectSignIn: string;
    redirectSignOut: string;
    responseType: 'code';
  };
  federationTarget: string;
  aws_user_files_s3_bucket: string;
  aws_user_files_s3_bucket_region: string;
  aws_appsync_graphqlEndpoint: string;
  aws_appsync_region: string;
  aws_appsync_authenticationType: string;
  aws_mobile_analytics_app_id: string;
  aws_mobile_analytics_app_region: string;
}
