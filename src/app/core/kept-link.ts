import { environment } from 'environments/environment';
import { preferences } from './device/preferences';
import { inCallOrder } from './in-call-order';

const name = 'kept-link';
const minute = 60_000;
const maxAge = 60 * minute;

/** Saved as the `userId` during a sign-in, since the app doesn't know the user's id yet. */
const signingIn = '';

interface KeptLink {
  address: string;
  keptAt: number;
  /**
   * Id of the only user for whom this link or page opens. `signingIn` while that user is still signing in, since the id
   * isn't known yet. Undefined if the link or page opens for any user.
   */
  userId?: string;
}

/** The page to open after a guest has signed in: `wayBack` if it is set, otherwise `page`. */
export interface WhereFrom {
  /** The path of the feature that the guest signs in for, such as the booking form. */
  wayBack?: string;
  /** The path of the page on which the guest began to sign in. Null if the app needn't reopen that page. */
  page: string | null;
}

let followed = { address: '', at: 0 };

/** Avoids races: operations that read the saved link and then change it run one after the other. */
const run = inCallOrder();

/**
 * Saves the last link or page that couldn't be opened yet, mostly because the user has to sign in first. It is stored
 * in the preferences, since signing in or out may reload the app.
 */
export const keptLink = {
  /** Saves a link, after `forgetPage` if it is running: otherwise it could delete the link instead of the page. */
  save: (address: string, userId?: string) => run(() => write(address, userId)),
  forget: () => preferences.remove(name),

  /**
   * Remembers a link that the user has just opened. If the session turns out to have expired, `saveForNextSignIn` saves
   * this link.
   */
  note: (address: string) => void (followed = { address, at: Date.now() }),

  /**
   * Saves the current page, to open it after the guest has signed in. On a page that leads to signing in, such as the
   * welcome page, saves nothing and returns false.
   */
  async savePage(): Promise<boolean> {
    const path = pathOnView();
    if (!path) return false;
    // If the browser closed the app during a sign-in, the saved path may already lead to this page. Don't replace that
    // path: it also reopens what the guest was doing on the page, such as a booking.
    const kept = await waiting();
    const isWayBack = kept?.userId === signingIn && pageOf(kept.address) === pageOf(addressOf(path));
    if (!isWayBack) await keptLink.savePath(path);
    return true;
  },

  /**
   * Returns the id of the only user for whom the saved page opens. Empty if that user is still signing in. Undefined if
   * nothing is saved, or if it opens for any user.
   */
  owner: async () => (await read())?.userId,

  /** Saves a page of the app by its path. */
  savePath: (path: string, userId?: string) => write(addressOf(path), userId),

  /**
   * Saves the page to open after a sign-in: `wayBack` if it is set, otherwise `page`. The page opens only for the user
   * `userId` or, without an id, for the next user who signs in.
   */
  saveWayBack: ({ wayBack, page }: Partial<WhereFrom>, userId = signingIn) =>
    run(async () => {
      const path = wayBack ?? page;
      // A saved link that any user may open is more important than `page`, but less important than `wayBack`. Without
      // `userId`, the guest may still cancel the sign-in: always keep the link then.
      const isNext = (wayBack && userId) || !(await keptLink.forAnybody());
      if (path && isNext) await keptLink.savePath(path, userId);
    }),

  /** Called after a sign-in. If a page was saved during the sign-in, it now opens only for this user. */
  claimWayBack: (userId: string) =>
    run(async () => {
      const kept = await read();
      if (kept?.userId === signingIn) await preferences.setJson(name, { ...kept, userId });
    }),

  /**
   * Called when the user's session has expired. Saves the link that the user opened within the last minute, or else the
   * current page, to open it after the next sign-in.
   */
  async saveForNextSignIn(userId?: string): Promise<void> {
    const path = pathOnView();
    if (Date.now() - followed.at < minute) await write(followed.address);
    else if (path) await keptLink.savePath(path, userId);
  },

  /**
   * Deletes the saved page if it opens only for one user. Called when that page is no longer needed, for example
   * because the user continues as a guest.
   */
  forgetPage: () =>
    run(async () => {
      if ((await read())?.userId !== undefined) await keptLink.forget();
    }),

  /** Returns the saved link or page. Undefined if nothing is saved, or if only one user may open it. */
  async forAnybody(): Promise<string | undefined> {
    const kept = await waiting();
    return kept?.userId === undefined ? kept?.address : undefined;
  },

  /**
   * Returns the saved link or page, and deletes it from the preferences. Returns null if nothing is saved. A page that
   * was saved for another user isn't returned, and stays saved.
   */
  async take(userId?: string): Promise<string | null> {
    const kept = await waiting();
    if (kept?.userId && kept.userId !== userId) return null;
    await keptLink.forget();
    return kept?.address ?? null;
  },
};

/** Returns the path of the current page, or null on a page that leads to signing in, such as the welcome page. */
export function pathOnView(): string | null {
  const { pathname, search } = location;
  return /^\/(guide|invite)?$|welcome|create-user/.test(pathname) ? null : pathname + search;
}

const addressOf = (path: string) => `https://${environment.webApp}${path}`;
const pageOf = (address: string) => address.split('?', 1)[0];

/** Saves the link at once, without waiting for `run`: after a sign-out, the preferences ignore later changes. */
const write = (address: string, userId?: string) =>
  preferences.setJson(name, { address, keptAt: Date.now(), userId } satisfies KeptLink);
const read = () => preferences.getJson<KeptLink>(name, { address: '', keptAt: 0 });

/** Returns the saved link, or null if it is older than an hour. */
async function waiting(): Promise<KeptLink | null> {
  const kept = await read();
  return kept && Date.now() - kept.keptAt < maxAge ? kept : null;
}
