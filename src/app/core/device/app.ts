import { App, type AppState } from '@capacitor/app';
import { Observable, asyncScheduler, defer, merge, scheduled, share, switchMap, tap, timer } from 'rxjs';
import { playedLink } from './platform';

export type { AppState };

/** The address that the app was started with, if there was one. */
export async function launchAddress(): Promise<string | undefined> {
  return (await App.getLaunchUrl())?.url || undefined;
}

/** Emits when the app comes to the foreground or leaves it. In a browser, its page does so. */
export const appStateChange$ = new Observable<AppState>((subscriber) => {
  void App.addListener('appStateChange', (state) => subscriber.next(state));
}).pipe(share());

/** In ms. `appReopened$` emits at most once in this time, since some users keep switching between apps. */
const pause = 5000;

/**
 * Emits when the user returns to the app. After another return within the pause, it emits at the end of the pause, if
 * the app is still in the foreground.
 */
export const appReopened$ = defer(() => {
  let last = 0;
  return appStateChange$.pipe(
    switchMap(({ isActive }) => {
      if (!isActive) return [];
      const rest = last + pause - Date.now();
      // The phone's clock may have been set back, which makes `rest` too long.
      return rest > 0 ? timer(Math.min(rest, pause)) : [0];
    }),
    tap(() => (last = Date.now())),
  );
});

/** Emits the addresses that open the app. The address that started it is delivered to the first subscriber. */
export const openedAddress$ = merge(
  playedLink ? scheduled([playedLink], asyncScheduler) : [],
  new Observable<string>((subscriber) => {
    void App.addListener('appUrlOpen', ({ url }) => subscriber.next(url));
  }),
);
