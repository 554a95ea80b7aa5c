import { App, type AppState } from '@capacitor/app';
import { Observable, asyncScheduler, defer, merge, scheduled, share, switchMap, tap, timer } from 'rxjs';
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

/** Whoever switches between apps comes back only so often, in ms. */
const pause = 5000;

/** The user comes back to the app. What came again within the pause is told at its end, if they are still there. */
export const appReopened$ = defer(() => {
  let last = 0;
  return appStateChange$.pipe(
    switchMap(({ isActive }) => {
      if (!isActive) return [];
      const rest = last + pause - Date.now();
      // The phone's clock may have been put back.
      return rest > 0 ? timer(Math.min(rest, pause)) : [0];
    }),
    tap(() => (last = Date.now())),
  );
});

/** Addresses that open the app. The phone hands the one that started it to the first who listens. */
export const openedAddress$ = merge(
  playedLink ? scheduled([playedLink], asyncScheduler) : [],
  new Observable<string>((subscriber) => {
    void App.addListener('appUrlOpen', ({ url }) => subscriber.next(url));
  }),
);
