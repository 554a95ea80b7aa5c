import { App, type AppState } from '@capacitor/app';
import { Observable, asyncScheduler, defer, merge, scheduled, share, switchMap, tap, timer } from 'rxjs';
import { playedLink } from './platform';

export type { AppState };

/** Returns the link that started the app, or undefined if the user opened the app without a link. */
export async function launchAddress(): Promise<string | undefined> {
  return (await App.getLaunchUrl())?.url || undefined;
}

/**
 * Emits when the app comes to the foreground or goes to the background. In a browser, emits when the app's tab becomes
 * visible or hidden.
 */
export const appStateChange$ = new Observable<AppState>((subscriber) => {
  void App.addListener('appStateChange', (state) => subscriber.next(state));
}).pipe(share());

/** In ms. `appReopened$` emits at most once in this time, since some users keep switching between apps. */
const pause = 5000;

/**
 * Emits when the user returns to the app, but at most once every 5 s. If the user returns again sooner, it emits at the
 * end of those 5 s, provided that the app is still in the foreground.
 */
export const appReopened$ = defer(() => {
  let last = 0;
  return appStateChange$.pipe(
    switchMap(({ isActive }) => {
      if (!isActive) return [];
      const rest = last + pause - Date.now();
      // If the phone's clock was set back, `rest` is too long: wait for `pause` at most.
      return rest > 0 ? timer(Math.min(rest, pause)) : [0];
    }),
    tap(() => (last = Date.now())),
  );
});

/** Emits each link that opens the app. The link that started the app is delivered to the first subscriber. */
export const openedAddress$ = merge(
  playedLink ? scheduled([playedLink], asyncScheduler) : [],
  new Observable<string>((subscriber) => {
    void App.addListener('appUrlOpen', ({ url }) => subscriber.next(url));
  }),
);
