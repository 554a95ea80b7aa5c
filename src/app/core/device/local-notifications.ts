import { type LocalNotificationSchema, LocalNotifications } from '@capacitor/local-notifications';
import { Observable } from 'rxjs';
import { translate } from '../language/texts';
import { isAndroid, isNative } from './platform';
import { phonePlugin } from './played-phone';
import { preferences } from './preferences';

export interface LocalNotification {
  /** Must be below 2^31, since Android stores ids as 32-bit integers. */
  id: number;
  title: string;
  body: string;
  at: Date;
  /** Shows the notification exactly on time, if the user allows that. */
  exact?: boolean;
  /** Data that the app gets back when the user taps the notification. */
  extra?: unknown;
}

const plugin = phonePlugin('LocalNotifications', LocalNotifications);

/**
 * Waits until the plugin is ready. In a browser, the plugin starts at its first call, and simultaneous first calls
 * would start it several times.
 */
const isReady = () => (ready ??= plugin.getPending().catch(() => undefined));
let ready: Promise<unknown> | undefined;

/**
 * Reads the scheduled notifications. On Android, `getPending` would also return notifications that were already shown.
 * Simultaneous calls share one result, since an event's line-up makes a call for each performance.
 */
const readScheduled = () =>
  (scheduled ??= plugin.getAll({ state: 'SCHEDULED' }).finally(() => (scheduled = undefined)));
let scheduled: ReturnType<typeof plugin.getAll> | undefined;

const sound = 'beep.aiff';

/**
 * Creates the notification channel for reminders, whose name Android shows in its settings. Without it, Android would
 * list the reminders as "sound_beep". The call fails on Android 7, which has no channels.
 */
async function reminderChannel(): Promise<string> {
  const id = 'reminders';
  const channel = { id, name: translate('PUSH.localTitle'), sound, vibration: true };
  if (isAndroid) await plugin.createChannel(channel).catch(() => undefined);
  return id;
}

const hasAskedForExact = 'has-asked-for-exact-alarms';

/**
 * Whether to request an exact time for a notification. If the user hasn't allowed exact times, such a request opens
 * Android's settings, so the app makes it only once.
 */
async function mayBeExact(): Promise<boolean> {
  if (!isAndroid || (await plugin.checkExactNotificationSetting()).exact_alarm === 'granted') return true;
  const isFirst = !(await preferences.get(hasAskedForExact));
  await preferences.set(hasAskedForExact, 'true');
  return isFirst;
}

/**
 * Notifications that the phone shows at a set time, such as a reminder of a booking. A browser shows them only while
 * the page is open.
 */
export const localNotifications = {
  /**
   * Schedules a notification, in place of the one with the same id. If it is already due, it is shown immediately.
   * Asks for the permission if needed, and returns false without it.
   */
  async schedule({ at, exact = false, ...notification }: LocalNotification): Promise<boolean> {
    await isReady();
    const { display } = await plugin.requestPermissions();
    if (display !== 'granted') return false;
    const look = { smallIcon: 'ic_logo', sound, channelId: await reminderChannel() };
    const soon = Date.now() + 1000; // phones refuse a moment that has passed
    // Without `allowWhileIdle`, Android delays the notification until the user wakes the phone.
    const schedule = { at: new Date(Math.max(at.getTime(), soon)), allowWhileIdle: true };
    const isExactNotification = exact && (await mayBeExact());
    // A browser doesn't replace a notification with the same id, so cancel the old notification first.
    if (!isNative) await plugin.cancel({ notifications: [{ id: notification.id }] });
    await plugin.schedule({ notifications: [{ ...notification, ...look, schedule, isExactNotification }] });
    return true;
  },

  async pending(): Promise<LocalNotificationSchema[]> {
    await isReady();
    return (await readScheduled()).notifications;
  },

  async isPending(id: number): Promise<boolean> {
    return (await localNotifications.pending()).some((notification) => notification.id === id);
  },

  async cancel(id: number): Promise<void> {
    await isReady();
    await plugin.cancel({ notifications: [{ id }] });
  },

  /** Cancels all notifications, and removes those that the phone already shows, including pushes. */
  async cancelAll(): Promise<void> {
    await plugin.cancelAll();
    await plugin.removeAllDeliveredNotifications();
  },

  /** Emits each notification that is shown. */
  shown$: new Observable<LocalNotificationSchema>((subscriber) => {
    void isReady().then(() =>
      plugin.addListener('localNotificationReceived', (notification) => subscriber.next(notification)),
    );
  }),

  /** Emits each notification that is tapped. A tap that started the app is delivered to the first subscriber. */
  tapped$: new Observable<LocalNotificationSchema>((subscriber) => {
    void isReady().then(() =>
      plugin.addListener('localNotificationActionPerformed', ({ notification }) => subscriber.next(notification)),
    );
  }),
};
