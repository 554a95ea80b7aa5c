import { Capacitor } from '@capacitor/core';
import { Preferences } from '@capacitor/preferences';
import { inCallOrder } from '../in-call-order';
import { type Sample, wellFormed } from '../well-formed';
import { pageStorage } from './page-storage';

const run = inCallOrder();

/**
 * Stores preferences in browsers, under the same keys as the plugin. The plugin's own code for browsers is a separate
 * download, which would delay every start.
 */
const browserStorage = {
  get: async ({ key }: { key: string }) => ({ value: pageStorage.getItem(prefix + key) }),
  set: async ({ key, value }: { key: string; value: string }) => pageStorage.setItem(prefix + key, value),
  remove: async ({ key }: { key: string }) => pageStorage.removeItem(prefix + key),
  keys: async () => ({
    keys: pageStorage
      .keys()
      .filter(isPreference)
      .map((name) => name.slice(prefix.length)),
  }),
};
const prefix = 'CapacitorStorage.';

/** Whether a `localStorage` entry with this name is a preference. */
export const isPreference = (name: string) => name.startsWith(prefix);

const storage = Capacitor.isNativePlatform() ? Preferences : browserStorage;
let isClosed = false;

const readText = (key: string) => run(async () => (await storage.get({ key })).value);

/**
 * The device's key-value preferences. Use them only through this object: a read sees every write that was started
 * before it.
 */
export const preferences = {
  /** Returns the saved text. Returns null if there is none, or if the phone can't read it. */
  get: (key: string) =>
    readText(key).catch((error: unknown) => {
      console.error(error);
      return null;
    }),
  set: async (key: string, value: string) => (isClosed ? undefined : run(() => storage.set({ key, value }))),

  /**
   * Returns the saved value, or null if there is none. Ignores a value, or an item of a list, that lacks the fields of
   * `sample`: it may be damaged or come from an older version of the app.
   */
  async getJson<T>(
    key: string,
    sample?: Sample<T>,
    report: (error: unknown) => void = console.error,
  ): Promise<T | null> {
    try {
      const text = await readText(key);
      const value: unknown = text && JSON.parse(text);
      const read = sample === undefined ? value : wellFormed(sample, value);
      return read ? (read as T) : null;
    } catch (error) {
      report(error);
      return null;
    }
  },
  async setJson(key: string, value: unknown, replacer?: (name: string, field: unknown) => unknown): Promise<void> {
    await preferences.set(key, JSON.stringify(value, replacer)).catch((error: unknown) => console.error(error));
  },

  keys: () => run(async () => (await storage.keys()).keys),
  remove: (key: string) => run(() => storage.remove({ key })),
  /** Removes all preferences, except those for whose key `stays` returns true. */
  clear: (stays: (key: string) => boolean = () => false) =>
    run(async () => {
      const { keys } = await storage.keys();
      await Promise.all(keys.filter((key) => !stays(key)).map((key) => storage.remove({ key })));
    }),

  /** Ignores all further writes until the page is reloaded: they would belong to a user who has signed out. */
  close(): void {
    isClosed = true;
  },
};
