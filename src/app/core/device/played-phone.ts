import { playedDevice } from './platform';
import { playedCalendar } from './played-calendar';

interface PhoneCall {
  name: string;
  args: unknown[];
}

declare global {
  /** All calls to the simulated phone, newest last. */
  var phoneCalls: PhoneCall[] | undefined;
  /** Results for the simulated phone to return, by the name of the call ("Haptics.impact"). */
  var phoneAnswers: Record<string, unknown> | undefined;
}

/** The results that the simulated phone returns for calls without an entry in `phoneAnswers`. */
const usualAnswers: Record<string, unknown> = {
  'AppLauncher.canOpenUrl': { value: true },
  'AppLauncher.openUrl': { completed: true },
  'Camera.checkPermissions': { photos: 'granted' },
  'Camera.chooseFromGallery': { results: [{ webPath: 'assets/image/onboarding/1.jpg' }] },
  'CapacitorCalendar.listCalendars': { result: [] },
  'CapacitorCalendar.createEventWithPrompt': { id: 'entry' },
  'Device.getInfo': { model: 'iPhone17,1', iOSVersion: 260000 },
  'EmailComposer.hasAccount': { hasAccount: true },
  'LocalNotifications.getAll': { notifications: [] },
  'LocalNotifications.checkPermissions': { display: 'granted' },
  'LocalNotifications.checkExactNotificationSetting': { exact_alarm: 'granted' },
  'LocalNotifications.requestPermissions': { display: 'granted' },
  'PushNotifications.checkPermissions': { receive: 'granted' },
  'PushNotifications.requestPermissions': { receive: 'granted' },
  'Scanner.requestPermission': true,
  // By default, the simulated camera never finds a code.
  'Scanner.scan': new Promise(() => undefined),
};

/**
 * Returns the phone's plugin. If a development build simulates a phone, returns a mock that records all calls and
 * returns prepared results.
 */
export function phonePlugin<T extends object>(name: string, plugin: T): T {
  if (!DEVELOPMENT_TOOLS || !playedDevice) return plugin;
  return new Proxy(plugin, {
    get: (_, method) => {
      const call = `${name}.${String(method)}`;
      return async (...args: unknown[]) => {
        (globalThis.phoneCalls ??= []).push({ name: call, args });
        return globalThis.phoneAnswers?.[call] ?? usualAnswers[call] ?? playedCalendar[call]?.(args[0] as never);
      };
    },
  });
}
