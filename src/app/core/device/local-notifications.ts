import { type LocalNotificationSchema, LocalNotifications } from '@capacitor/local-notifications';
import { Observable } from 'rxjs';
import { translate } from '../language/texts';
import { isAndroid, isNative } from './platform';
import { phonePlugin } from './played-phone';
import { preferences } from './preferences';

export interface LocalNotification {
  /** Below 2^31. */
  id: number;
  title: string;
  body: string;
  at: Date;
  /** To the minute, if the phone's user allows that. */
  exact?: boolean;
  /** Handed back when the notification is tapped. */
  extra?: unknown;
}

const plugin = phonePlugin('LocalNotifications', LocalNotifications);

/** In a browser the first call makes the plugin's stand-in for the phone. Calls meanwhile would make others. */
const isReady = () => (ready ??= plugin.getPending().catch(() => undefined));
let ready: Promise<unknown> | undefined;

/**
 * On Android `getPending` would also name notifications that have been shown. All slots of a line-up ask at once, and
 * share the answer.
 */
const readScheduled = () =>
  (scheduled ??= plugin.getAll({ state: 'SCHEDULED' }).finally(() => (scheduled = undefined)));
let scheduled: ReturnType<typeof plugin.getAll> | undefined;

const sound = 'beep.aiff';

/** Android lists the reminders in its settings, where they would be called "sound_beep". Android 7 has no such list. */
async function reminderChannel(): Promise<string> {
  const id = 'reminders';
  const channel = { id, name: translate('PUSH.localTitle'), sound, vibration: true };
  if (isAndroid) await plugin.createChannel(channel).catch(() => undefined);
  return id;
}

const hasAskedForExact = 'has-asked-for-exact-alarms';

/** Android leads users to its settings to allow this. Whoever comes back without having done so isn't led there again. */
async function mayBeExact(): Promise<boolean> {
  if (!isAndroid || (await plugin.checkExactNotificationSetting()).exact_alarm === 'granted') return true;
  const isFirst = !(await preferences.get(hasAskedForExact));
  await preferences.set(hasAskedForExact, 'true');
  return isFirst;
}

/** What the phone shows by itself at a set time, such as a reminder of a booking. A browser does as long as the page is open. */
export const localNotifications = {
  /**
   * Asks for the permission if need be, and answers false without it. What is due by then shows at once. One with the same
   * id is replaced.
   */
  async schedule({ at, exact = false, ...notification }: LocalNotification): Promise<boolean> {
    await isReady();
    const { display } = await plugin.requestPermissions();
    if (display !== 'granted') return false;
    const look = { smallIcon: 'ic_logo', sound, channelId: await reminderChannel() };
    const soon = Date.now() + 1000; // phones refuse a moment that has passed
    // Else Android would keep the notification back until its user wakes the phone.
    const schedule = { at: new Date(Math.max(at.getTime(), soon)), allowWhileIdle: true };
    const isExactNotification = exact && (await mayBeExact());
    // A browser would keep both.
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

  /** Also takes away what the phone shows already, pushes as well. */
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

  /** Emits each notification that is tapped. The tap that starts the app waits for the first who listens. */
  tapped$: new Observable<LocalNotificationSchema>((subscriber) => {
    void isReady().then(() =>
      plugin.addListener('localNotificationActionPerformed', ({ notification }) => subscriber.next(notification)),
    );
  }),
};
