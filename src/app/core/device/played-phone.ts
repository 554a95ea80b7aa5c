import { playedDevice } from './platform';

interface PhoneCall {
  name: string;
  args: unknown[];
}

declare global {
  /** What the played phone was asked to do, newest last. */
  var phoneCalls: PhoneCall[] | undefined;
  /** What the played phone answers, by the name of the call ("Haptics.impact"). */
  var phoneAnswers: Record<string, unknown> | undefined;
}

/** What a played phone answers as long as `phoneAnswers` says nothing else. */
const usualAnswers: Record<string, unknown> = {
  'AppLauncher.canOpenUrl': { value: true },
  'AppLauncher.openUrl': { completed: true },
  'Camera.checkPermissions': { photos: 'granted' },
  'Camera.chooseFromGallery': { results: [{ webPath: 'assets/image/onboarding/1.jpg' }] },
  'CapacitorCalendar.checkPermission': { result: 'prompt' },
  'CapacitorCalendar.requestFullCalendarAccess': { result: 'granted' },
  'CapacitorCalendar.listCalendars': { result: [] },
  'CapacitorCalendar.createEventWithPrompt': { id: 'entry' },
  'EmailComposer.hasAccount': { hasAccount: true },
  'LocalNotifications.getAll': { notifications: [] },
  'LocalNotifications.checkPermissions': { display: 'granted' },
  'LocalNotifications.checkExactNotificationSetting': { exact_alarm: 'granted' },
  'LocalNotifications.requestPermissions': { display: 'granted' },
  'PushNotifications.checkPermissions': { receive: 'granted' },
  'PushNotifications.requestPermissions': { receive: 'granted' },
  'Scanner.requestPermission': true,
  // The camera of a played phone sees nothing by itself.
  'Scanner.scan': new Promise(() => undefined),
};

/**
 * The phone's plugin, or, in a development build that plays a phone, a stand-in
 * that writes the calls down and gives the answers prepared for them.
 */
export function phonePlugin<T extends object>(name: string, plugin: T): T {
  if (!DEVELOPMENT_TOOLS || !playedDevice) return plugin;
  return new Proxy(plugin, {
    get: (_, method) => {
      const call = `${name}.${String(method)}`;
      return async (...args: unknown[]) => {
        (globalThis.phoneCalls ??= []).push({ name: call, args });
        return globalThis.phoneAnswers?.[call] ?? usualAnswers[call];
      };
    },
  });
}
