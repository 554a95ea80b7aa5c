import { App, type AppState } from '@capacitor/app';
import { Observable, asyncScheduler, filter, merge, scheduled, share } from 'rxjs';
import { playedLink } from './platform';

export type { AppState };

/** The address that the app was started with, if there was one. */
export async function launchAddress(): Promise<string | undefined> {
  return (await App.getLaunchUrl())?.url || undefined;
}

/** The app comes to the foreground or leaves it; in a browser, its page does. */
export const appStateChange$ = new Observable<AppState>((subscriber) => {
  void App.addListener('appStateChange', (state) => subscriber.next(state));
}).pipe(share());

/** The user comes back to the app. */
export const appReopened$ = appStateChange$.pipe(filter(({ isActive }) => isActive));

/** Addresses that open the app. The phone hands the one that started it to the first who listens. */
export const openedAddress$ = merge(
  playedLink ? scheduled([playedLink], asyncScheduler) : [],
  new Observable<string>((subscriber) => {
    void App.addListener('appUrlOpen', ({ url }) => subscriber.next(url));
  }),
);
