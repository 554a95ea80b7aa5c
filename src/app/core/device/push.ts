import type { PermissionState } from '@capacitor/core';
import { LocalNotifications } from '@capacitor/local-notifications';
import {
  type ActionPerformed,
  type PushNotificationSchema,
  PushNotifications,
  type Token,
} from '@capacitor/push-notifications';
import { Observable, filter, map } from 'rxjs';
import { isAndroid, isIos, isNative, playedDevice } from './platform';
import { phonePlugin } from './played-phone';

const pushNotifications = phonePlugin('PushNotifications', PushNotifications);
const localNotifications = phonePlugin('LocalNotifications', LocalNotifications);

/** Null in a browser, where no pushes come. On Android one permission holds for all notifications. */
export async function pushPermission(): Promise<PermissionState | null> {
  if (isIos) return (await pushNotifications.checkPermissions()).receive;
  return isAndroid ? (await localNotifications.checkPermissions()).display : null;
}

/** Asks the user, unless the phone knows the answer. */
export async function requestPushPermission(): Promise<PermissionState | null> {
  if (isIos) return (await pushNotifications.requestPermissions()).receive;
  return isAndroid ? (await localNotifications.requestPermissions()).display : null;
}

/** Asks the phone for its token. Whoever wants it listens first, since the phone may tell it only once. */
export async function registerForPushes(): Promise<void> {
  await pushNotifications.register();
  if (DEVELOPMENT_TOOLS && playedDevice) (await import('./played-pushes')).register();
}

/** Set when a user leaves, and removed once the phone has given up the token with which their pushes come. */
export const hasTokenOfLastUser = 'has-push-token-of-last-user';

/**
 * Gives up the phone's token. Android needs a connection for that and never tells whether it has worked; iOS may give
 * the same token again.
 */
export async function unregisterFromPushes(): Promise<void> {
  if (!isNative) return;
  await pushNotifications.unregister();
  if (DEVELOPMENT_TOOLS && playedDevice) await (await import('./played-pushes')).giveUpToken();
}

/** The name under which this phone gets its pushes. */
export const pushToken$ = eventsOf<Token>('registration').pipe(
  map(({ value }) => value),
  filter(Boolean),
);

/** What comes with a push that arrives while the app is open, with the id that the phone gives it. */
export const receivedPush$ = eventsOf<PushNotificationSchema>('pushNotificationReceived').pipe(map(contentOf));

/** What comes with a push that is tapped. One that starts the app waits for the first who listens. */
export const tappedPush$ = eventsOf<ActionPerformed>('pushNotificationActionPerformed').pipe(
  map(({ notification }) => contentOf(notification)),
);

function contentOf({ id, data }: PushNotificationSchema): unknown {
  return { ...data, id };
}

function eventsOf<T>(name: 'registration' | 'pushNotificationReceived' | 'pushNotificationActionPerformed') {
  return new Observable<T>((subscriber) => {
    const listener = (event: unknown) => subscriber.next(event as T);
    if (DEVELOPMENT_TOOLS && playedDevice) {
      void import('./played-pushes').then(({ playedEvents }) => playedEvents[name].subscribe(listener));
    } else {
      void PushNotifications.addListener(name as 'registration', listener);
    }
  });
}
