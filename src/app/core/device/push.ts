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

/**
 * Returns the state of the push permission; null in a browser, which gets no pushes. Android has one permission for
 * all notifications.
 */
export async function pushPermission(): Promise<PermissionState | null> {
  if (isIos) return (await pushNotifications.checkPermissions()).receive;
  return isAndroid ? (await localNotifications.checkPermissions()).display : null;
}

/** Asks the user for the push permission, unless they have already decided. Returns null in a browser. */
export async function requestPushPermission(): Promise<PermissionState | null> {
  if (isIos) return (await pushNotifications.requestPermissions()).receive;
  return isAndroid ? (await localNotifications.requestPermissions()).display : null;
}

/**
 * Requests the phone's push token. Subscribe to `pushToken$` first, since the phone may deliver the token only once.
 */
export async function registerForPushes(): Promise<void> {
  await pushNotifications.register();
  if (DEVELOPMENT_TOOLS && playedDevice) (await import('./played-pushes')).register();
}

/**
 * Key of the preference that is set at sign-out, until the user's push token is deleted. If deleting the token fails
 * offline, the app tries again at the next start.
 */
export const hasTokenOfLastUser = 'has-push-token-of-last-user';

/**
 * Deletes the phone's push token, so that the phone gets no more pushes. Android needs a connection for this, and never
 * reports whether it worked. iOS may issue the same token again.
 */
export async function unregisterFromPushes(): Promise<void> {
  if (!isNative) return;
  await pushNotifications.unregister();
  if (DEVELOPMENT_TOOLS && playedDevice) await (await import('./played-pushes')).giveUpToken();
}

/** Emits the token with which the backend sends pushes to this phone. */
export const pushToken$ = eventsOf<Token>('registration').pipe(
  map(({ value }) => value),
  filter(Boolean),
);

/** Emits the data of each push that arrives while the app is open, together with the push's id on this phone. */
export const receivedPush$ = eventsOf<PushNotificationSchema>('pushNotificationReceived').pipe(map(contentOf));

/** Emits the data of each push that is tapped. A tap that started the app is delivered to the first subscriber. */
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
    } else if (isNative) {
      void PushNotifications.addListener(name as 'registration', listener);
    }
  });
}
