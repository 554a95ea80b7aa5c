import type { FirebaseAnalyticsPlugin } from '@capacitor-firebase/analytics';
import { registerPlugin } from '@capacitor/core';
// This entry point of the library leaves out session recording, which the app doesn't use.
import client from 'mixpanel-browser/src/loaders/loader-module-core';
import { startPixel, sendToPixel } from './pixel';
import { phonePlugin } from './played-phone';

type Properties = Record<string, unknown>;

/** Product analytics: events and users. The page's address isn't sent, since it may contain a sign-in code. */
export const mixpanel = phonePlugin('Mixpanel', {
  start: (token: string) => client.init(token, { persistence: 'localStorage', property_blacklist: ['$current_url'] }),
  track: (event: string, properties: Properties) => client.track(event, properties),
  startTimer: (event: string) => client.time_event(event),
  identify: (id: string, properties: Properties) => {
    client.identify(id);
    client.people.set(properties);
  },
  reset: () => client.reset(),
});

/** App analytics. The plugin is registered here, since importing its package would add unused code for browsers. */
export const firebase = phonePlugin('FirebaseAnalytics', registerPlugin<FirebaseAnalyticsPlugin>('FirebaseAnalytics'));

/** Facebook's tracking script ("pixel"). */
export const pixel = phonePlugin('Pixel', {
  start: startPixel,
  track: (event: string, parameters?: Properties) => sendToPixel('track', event, parameters),
  trackCustom: (event: string, parameters?: Properties) => sendToPixel('trackCustom', event, parameters),
});
