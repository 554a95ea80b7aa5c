import { preferences } from './device/preferences';

const name = 'kept-link';
const longestWait = 60 * 60 * 1000;

/**
 * The last link that somebody has followed who couldn't go there yet. It lies in the preferences, since some ways to
 * sign in load the app anew; signing out clears them.
 */
export const keptLink = {
  keep: (address: string) => preferences.setJson(name, { address, keptAt: Date.now() }),
  forget: () => preferences.remove(name),

  /** Gives the link back, once; null also for one that has waited too long. */
  async take(): Promise<string | null> {
    const kept = await preferences.getJson<{ address: string; keptAt: number }>(name, { address: '', keptAt: 0 });
    if (!kept) return null;
    await keptLink.forget();
    return Date.now() - kept.keptAt < longestWait ? kept.address : null;
  },
};
