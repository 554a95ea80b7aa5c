import { environment } from 'environments/environment';
import { preferences } from './device/preferences';
import { inCallOrder } from './in-call-order';

const name = 'kept-link';
const minute = 60_000;
const maxAge = 60 * minute;

/** Stands in `userId` until the user who is signing in is known. */
const signingIn = '';

interface KeptLink {
  address: string;
  keptAt: number;
  /** The user whose page it is, or `signingIn`. A link has none: it opens for any user. */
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

/** Changes that depend on the stored link run one after the other. */
const run = inCallOrder();

/**
 * The last link that somebody has followed who couldn't go there yet. It lies in the preferences, since some ways to
 * sign in load the app anew, and so does signing out of the wrong account.
 */
export const keptLink = {
  save: (address: string, userId?: string) =>
    preferences.setJson(name, { address, keptAt: Date.now(), userId } satisfies KeptLink),
  forget: () => preferences.remove(name),

  /** Somebody follows a link, and may turn out to be signed out no more than a moment later. */
  note: (address: string) => void (followed = { address, at: Date.now() }),

  /**
   * Keeps the page of a guest who has to sign in first. False on a page that is on the way there. After a browser has ended
   * the app during a sign-in, it loads the same page again: then the way back is kept, since it leads further.
   */
  async savePage(): Promise<boolean> {
    const path = pathOnView();
    if (!path) return false;
    const kept = await waiting();
    const isWayBack = kept?.userId === signingIn && pageOf(kept.address) === pageOf(addressOf(path));
    if (!isWayBack) await keptLink.savePath(path);
    return true;
  },

  /** Whose page is waiting for them. */
  owner: async () => (await read())?.userId,

  /** In place of the page on view. */
  savePath: (path: string, userId?: string) => keptLink.save(addressOf(path), userId),

  /**
   * For whoever is signing in: the page opens once its user is in. After a failure nobody knows who that will be; then it
   * waits for a further try. A link that waits goes first, but not before what a user has signed in for.
   */
  saveWayBack: ({ wayBack, page }: Partial<WhereFrom>, userId = signingIn) =>
    run(async () => {
      const path = wayBack ?? page;
      const isNext = (wayBack && userId) || !(await keptLink.forAnybody());
      if (path && isNext) await keptLink.savePath(path, userId);
    }),

  /** Gives the way back that was kept during a sign-in to the user who has signed in, and to nobody else. */
  claimWayBack: (userId: string) =>
    run(async () => {
      const kept = await read();
      if (kept?.userId === signingIn) await preferences.setJson(name, { ...kept, userId });
    }),

  /** For whose session has ended: the link that they have just followed, or the page on view. */
  async saveForNextSignIn(userId?: string): Promise<void> {
    const path = pathOnView();
    if (Date.now() - followed.at < minute) await keptLink.save(followed.address);
    else if (path) await keptLink.savePath(path, userId);
  },

  /** For a user who looks around, or goes on at the page on view. A link for anybody goes on waiting. */
  forgetPage: () =>
    run(async () => {
      if ((await read())?.userId !== undefined) await keptLink.forget();
    }),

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
const pageOf = (address: string) => address.split('?', 1)[0];

const read = () => preferences.getJson<KeptLink>(name, { address: '', keptAt: 0 });

/** Nothing once it has waited too long. */
async function waiting(): Promise<KeptLink | null> {
  const kept = await read();
  return kept && Date.now() - kept.keptAt < maxAge ? kept : null;
}
