import { environment } from 'environments/environment';
import { preferences } from './device/preferences';
import { inCallOrder } from './in-call-order';

const name = 'kept-link';
const minute = 60_000;
const maxAge = 60 * minute;

/** The value of `userId` until the user who is signing in is known. */
const signingIn = '';

interface KeptLink {
  address: string;
  keptAt: number;
  /** The user for whom the page is saved, or `signingIn`. Undefined if it opens for any user, as every link does. */
  userId?: string;
}

/** The place in the app from which a guest signs in. */
export interface WhereFrom {
  /** The path that opens what the guest has to sign in for, such as the form of a booking. */
  wayBack?: string;
  /** The path of the current page; null on a page that leads to signing in. */
  page: string | null;
}

let followed = { address: '', at: 0 };

/** Runs operations that read and then change the saved link one after the other, which avoids races. */
const run = inCallOrder();

/**
 * The last link or page that couldn't be opened yet, mostly because its user has to sign in first. It is saved in the
 * preferences, since some ways to sign in reload the app, and so does signing out of the wrong account.
 */
export const keptLink = {
  save: (address: string, userId?: string) =>
    preferences.setJson(name, { address, keptAt: Date.now(), userId } satisfies KeptLink),
  forget: () => preferences.remove(name),

  /** Remembers a link that the user has just followed: the session may turn out to have ended a moment later. */
  note: (address: string) => void (followed = { address, at: Date.now() }),

  /**
   * Saves the current page of a guest who has to sign in first. Returns false on a page that leads to signing in,
   * which isn't saved. If the browser closed the app during a sign-in, it reopens the same page: then the path from
   * `saveWayBack` stays saved, since it also opens what the guest was doing there.
   */
  async savePage(): Promise<boolean> {
    const path = pathOnView();
    if (!path) return false;
    const kept = await waiting();
    const isWayBack = kept?.userId === signingIn && pageOf(kept.address) === pageOf(addressOf(path));
    if (!isWayBack) await keptLink.savePath(path);
    return true;
  },

  /**
   * Returns the id of the user whose page is saved. Empty or undefined if there is none, or if that user is still
   * unknown.
   */
  owner: async () => (await read())?.userId,

  /** Saves a page of the app by its path. */
  savePath: (path: string, userId?: string) => keptLink.save(addressOf(path), userId),

  /**
   * Saves the page that opens after a sign-in: `wayBack`, or else `page`. Without a `userId`, it is saved for the
   * next user who signs in. It doesn't replace a saved link, unless a known user has signed in for `wayBack`.
   */
  saveWayBack: ({ wayBack, page }: Partial<WhereFrom>, userId = signingIn) =>
    run(async () => {
      const path = wayBack ?? page;
      const isNext = (wayBack && userId) || !(await keptLink.forAnybody());
      if (path && isNext) await keptLink.savePath(path, userId);
    }),

  /** Reserves the page that was saved during a sign-in for the user who has signed in. */
  claimWayBack: (userId: string) =>
    run(async () => {
      const kept = await read();
      if (kept?.userId === signingIn) await preferences.setJson(name, { ...kept, userId });
    }),

  /** Saves the page of a user whose session has ended, or the link that they followed within the last minute. */
  async saveForNextSignIn(userId?: string): Promise<void> {
    const path = pathOnView();
    if (Date.now() - followed.at < minute) await keptLink.save(followed.address);
    else if (path) await keptLink.savePath(path, userId);
  },

  /**
   * Forgets the saved page, since its user continues as a guest or on the current page. A link for any user stays
   * saved.
   */
  forgetPage: () =>
    run(async () => {
      if ((await read())?.userId !== undefined) await keptLink.forget();
    }),

  /** Returns the saved link if it is for any user. */
  async forAnybody(): Promise<string | undefined> {
    const kept = await waiting();
    return kept?.userId === undefined ? kept?.address : undefined;
  },

  /**
   * Returns the saved link or page, and forgets it. Returns null if there is none, or if it is another user's page,
   * which stays saved.
   */
  async take(userId?: string): Promise<string | null> {
    const kept = await waiting();
    if (kept?.userId && kept.userId !== userId) return null;
    await keptLink.forget();
    return kept?.address ?? null;
  },
};

/** Returns the path of the current page, or null on a page that leads to signing in. */
export function pathOnView(): string | null {
  const { pathname, search } = location;
  return /^\/(guide|invite)?$|welcome|create-user/.test(pathname) ? null : pathname + search;
}

const addressOf = (path: string) => `https://${environment.webApp}${path}`;
const pageOf = (address: string) => address.split('?', 1)[0];

const read = () => preferences.getJson<KeptLink>(name, { address: '', keptAt: 0 });

/** Returns the saved link, or null if it is older than an hour. */
async function waiting(): Promise<KeptLink | null> {
  const kept = await read();
  return kept && Date.now() - kept.keptAt < maxAge ? kept : null;
}
