import { Preferences } from '@capacitor/preferences';
import { inCallOrder } from '../in-call-order';

const run = inCallOrder();

/** The device's key-value preferences: the one road to them. A read sees every write that was started before it. */
export const preferences = {
  get: (key: string) => run(async () => (await Preferences.get({ key })).value),
  set: (key: string, value: string) => run(() => Preferences.set({ key, value })),
  remove: (key: string) => run(() => Preferences.remove({ key })),
  clear: () => run(() => Preferences.clear()),
};
