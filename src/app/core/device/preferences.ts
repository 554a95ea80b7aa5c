import { Preferences } from '@capacitor/preferences';
import { inCallOrder } from '../in-call-order';

const run = inCallOrder();

/** The device's key-value preferences: the one road to them. A read sees every write that was started before it. */
export const preferences = {
  get: (key: string) => run(async () => (await Preferences.get({ key })).value),
  set: (key: string, value: string) => run(() => Preferences.set({ key, value })),

  /** Null when there is no value, or none that can be read. */
  async getJson<T>(key: string, report: (error: unknown) => void = console.error): Promise<T | null> {
    try {
      const text = await preferences.get(key);
      return text ? (JSON.parse(text) as T) : null;
    } catch (error) {
      report(error);
      return null;
    }
  },
  async setJson(key: string, value: unknown): Promise<void> {
    await preferences.set(key, JSON.stringify(value)).catch((error: unknown) => console.error(error));
  },

  remove: (key: string) => run(() => Preferences.remove({ key })),
  clear: () => run(() => Preferences.clear()),
};
