export type SocialNetwork = 'facebook' | 'instagram' | 'twitter' | 'tiktok';

export interface Environment {
  production: boolean;
  awsEnv: string;
  appVersion: string;

  /** Address of the product website, without "https://" at the start, but with "/" at the end. */
  website: string;
  /** Host name of the app for browsers. */
  webApp: string;
  /** The operator's websites. The address of the help site ends in "/". */
  pages: { help: string; blog: string; website: string };
  /** The operator's usernames in social networks. */
  socialAccounts: Record<'facebook' | 'instagram' | 'twitter', string>;
  /** The address of the app's welcome page inside the phone's web view. */
  appWindowUrls: { ios: string; android: string };
  /** The address to which the hosted sign-in page redirects the user. */
  redirectUrls: { ios: string };

  aws: { s3Url: string; snsEnv: string; videoBucket: string };
  /** Address of the local backend, which replaces the hosted services during development. */
  localBackend?: string;

  /** The service that provides the map. */
  mapbox: { publicToken: string; address: string };
  /** The provider of card payments; `script` is its client for browsers. */
  stripe: { publicToken: string; script: string };
  /** E-mail addresses at `relayDomain` forward to users who hide their own address. */
  apple: { merchantId: string; relayDomain: string };
  /** Addresses from which the app reads a user's name and photo after signing in with one of these providers. */
  profiles: { facebook: string; google: string };
  google: { apiKey: string; geo: string };
  facebook: { appId: string };
  /**
   * The service that links payment cards. `script` is the address of the script that shows its form in browsers, `logo`
   * the address of the picture in this form.
   */
  fidel: { programId: string; sdk_key: string; script: string; logo: string };
  firebase: { dynamicLink: string; shareDynamicLink: string; apiKey: string; shortLinks: string };

  /**
   * Access token of the error-reporting service. If `endpoint` is set, the app sends its reports to that address
   * instead of the service.
   */
  rollbar: { accessToken: string; endpoint?: string };
  /** Project token of product analytics. */
  mixpanel: { token: string };
  pixel: { id: string };

  /** Address that returns the location of the device's IP address as JSONP: `callback({ ... })`. */
  ipLocation: string;

  /**
   * Addresses of profiles in social networks, in their phone apps and on the web. The username replaces `{{username}}`
   * or is appended.
   */
  links: Record<'android' | 'ios', Partial<Record<SocialNetwork, string>>> & { web: Record<SocialNetwork, string> };
  /** The booking pages of the partner that takes bookings for many venues. */
  partnerBookings: string;
  /** The addresses of other booking providers' websites. */
  bookingProviders: Record<
    'openTable' | 'resDiary' | 'resDiaryWidget' | 'sevenRooms' | 'resy' | 'tock' | 'dineplan',
    string
  >;
  /** The name under which the booking provider Resy knows the app. */
  resyPartner: string;
  uber: string;
  uberWeb: string;
  lyftPartnerId: string;

  /** Preview pictures for shared links, used if the shared place, list or other item has no picture of its own. */
  shareImages: { general: string; place: string; list: string };
  appStoreId: string;
  storePages: { android: string; ios: string };

  safetyNumber: string;
  /** The operator's e-mail domain. The app doesn't offer addresses at this domain as a venue's contact. */
  operatorMailDomain: string;
  /** E-mail address for blocked users, who can't send messages in the app. */
  teamAddress: string;
  /** E-mail address at which users book an offer, if neither the offer nor its venue or business has an address. */
  bookingsAddress: string;
  /** The operator's account in conversations with users. */
  operatorAccount: { id: string; username: string };

  /** Id of a user whose record the app loads instead of the signed-in user's. Ignored in production builds. */
  impersonateUserId: string | null;
}

/** Configuration of the backend's client library. */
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
