import { environment } from 'environments/environment';
import { preferences } from './device/preferences';

const name = 'kept-link';
const minute = 60_000;
const longestWait = 60 * minute;

interface KeptLink {
  address: string;
  keptAt: number;
  /** Who was there when the session ended. */
  lastUser?: string;
}

let followed = { address: '', at: 0 };

/**
 * The last link that somebody has followed who couldn't go there yet. It lies in the preferences, since some ways to
 * sign in load the app anew, and so does signing out of the wrong account.
 */
export const keptLink = {
  keep: (address: string, lastUser?: string) =>
    preferences.setJson(name, { address, keptAt: Date.now(), lastUser } satisfies KeptLink),
  forget: () => preferences.remove(name),

  /** Somebody follows a link, and may turn out to be signed out no more than a moment later. */
  note: (address: string) => void (followed = { address, at: Date.now() }),

  /** Keeps what a user has come for who has to sign in first: the link just followed, or the page on view. */
  async keepPlace(lastUser?: string): Promise<boolean> {
    const { pathname, search } = location;
    const isLink = Date.now() - followed.at < minute;
    if (!isLink && /^\/(guide|invite)?$|welcome|create-user/.test(pathname)) return false;
    const address = isLink ? followed.address : `https://${environment.webApp}${pathname}${search}`;
    await keptLink.keep(address, lastUser);
    return true;
  },

  /** Gives the link back, once; null also for one that has waited too long, or leads to what is the last user's own. */
  async take(userId?: string): Promise<string | null> {
    const kept = await preferences.getJson<KeptLink>(name, { address: '', keptAt: 0 });
    if (!kept) return null;
    await keptLink.forget();
    const { address, keptAt, lastUser } = kept;
    const isOthers = !!lastUser && lastUser !== userId && address.includes(lastUser);
    return !isOthers && Date.now() - keptAt < longestWait ? address : null;
  },
};
