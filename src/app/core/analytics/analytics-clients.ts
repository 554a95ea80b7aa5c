/*
 * Loads and starts the analytics clients once for the whole app, and only on a device. The import
 * waits for the first content, which keeps the clients out of the app's first steps. A failure
 * gives null instead of a rejection, so users of the token check both the token's value and the
 * promise's result for null.
 */
import { InjectionToken } from '@angular/core';
import { environment } from 'environments/environment';
import { isNative } from '../device/platform';
import { afterFirstContent } from '../first-content';

export type AnalyticsClients = typeof import('../device/analytics');

/** The clients of the analytics services. Null in a browser, and if they can't be started. */
export const analyticsClients = new InjectionToken<Promise<AnalyticsClients | null> | null>('analyticsClients', {
  providedIn: 'root',
  factory: () => (isNative ? startClients() : null),
});

async function startClients(): Promise<AnalyticsClients | null> {
  try {
    await afterFirstContent();
    const clients = await import('../device/analytics');
    // If one client fails to start, Promise.all rejects and none of them is handed out.
    await Promise.all([
      clients.mixpanel.start(environment.mixpanel.token),
      clients.firebase.setEnabled({ enabled: true }),
      clients.pixel.start(environment.pixel.id),
    ]);
    return clients;
  } catch (error) {
    console.error('ERROR INIT ANALYTICS', error);
    return null;
  }
}
