import { environment } from 'environments/environment';
import { preferences } from './device/preferences';

const name = 'kept-link';
const minute = 60_000;
const longestWait = 60 * minute;

interface KeptLink {
  address: string;
  keptAt: number;
  /** Whose page it is; empty while they are still signing in. A link is for whoever comes, and has none. */
  userId?: string;
}

/** Where a guest was who is signing in. */
export interface WhereFrom {
  /** The path that opens what they have to sign in for. */
  wayBack?: string;
  /** The path of the page that they were at. */
  page: string | null;
}

let followed = { address: '', at: 0 };

/**
 * The last link that somebody has followed who couldn't go there yet. It lies in the preferences, since some ways to
 * sign in load the app anew, and so does signing out of the wrong account.
 */
export const keptLink = {
  keep: (address: string, userId?: string) =>
    preferences.setJson(name, { address, keptAt: Date.now(), userId } satisfies KeptLink),
  forget: () => preferences.remove(name),

  /** Somebody follows a link, and may turn out to be signed out no more than a moment later. */
  note: (address: string) => void (followed = { address, at: Date.now() }),

  /** For whoever has to sign in first. False on a page that is on the way there. */
  async keepPage(userId?: string): Promise<boolean> {
    const path = pathOnView();
    if (path) await keptLink.keepOtherPage(path, userId);
    return !!path;
  },

  /** Whose page is waiting for them. */
  owner: async () => (await read())?.userId,

  /** In place of the page on view. */
  keepOtherPage: (path: string, userId?: string) => keptLink.keep(addressOf(path), userId),

  /**
   * For whoever is signing in: the page opens once its user is in. After a failure nobody knows who that will be; then it
   * waits for a further try. A link that waits goes first, but not before what a user has signed in for.
   */
  async keepWayBack({ wayBack, page }: Partial<WhereFrom>, userId = ''): Promise<void> {
    const path = wayBack ?? page;
    const isNext = (wayBack && userId) || !(await keptLink.forAnybody());
    if (path && isNext) await keptLink.keepOtherPage(path, userId);
  },

  /** For whose session has ended: the link that they have just followed, or the page on view. */
  async keepPlace(userId?: string): Promise<void> {
    if (Date.now() - followed.at < minute) await keptLink.keep(followed.address);
    else await keptLink.keepPage(userId);
  },

  /** Whoever looks around instead of signing in has left their page, and isn't led back there later. */
  async forgetPage(): Promise<void> {
    if ((await read())?.userId !== undefined) await keptLink.forget();
  },

  /** The link that waits for whoever comes. */
  async forAnybody(): Promise<string | undefined> {
    const kept = await waiting();
    return kept?.userId === undefined ? kept?.address : undefined;
  },

  /** Gives the link back, once. Another user's page goes on waiting for them. */
  async take(userId?: string): Promise<string | null> {
    const kept = await waiting();
    if (kept?.userId && kept.userId !== userId) return null;
    await keptLink.forget();
    return kept?.address ?? null;
  },
};

/** Null on a page that is on the way to signing in. */
export function pathOnView(): string | null {
  const { pathname, search } = location;
  return /^\/(guide|invite)?$|welcome|create-user/.test(pathname) ? null : pathname + search;
}

const addressOf = (path: string) => `https://${environment.webApp}${path}`;

const read = () => preferences.getJson<KeptLink>(name, { address: '', keptAt: 0 });

/** Nothing once it has waited too long. */
async function waiting(): Promise<KeptLink | null> {
  const kept = await read();
  return kept && Date.now() - kept.keptAt < longestWait ? kept : null;
}
