import { hasSession } from 'app/api/session';
import { pageStorage } from 'app/core/device/page-storage';
import { isNative } from 'app/core/device/platform';
import { preferences } from 'app/core/device/preferences';

/**
 * The storage key for the copy of the session. Every sign-out has to delete the copy: don't add this key to the
 * preferences that `leaving.ts` keeps.
 */
export const sessionCopy = 'session-copy';

export interface SessionCopy {
  userId: string;
  /** The copied entries of the browser's local storage. */
  entries: Record<string, string>;
}

/**
 * Restores the session and the user's unsent input from a copy in the preferences. If a phone runs out of space, it
 * may clear the browser's local storage, but not the preferences.
 */
export async function bringSessionBack(): Promise<void> {
  if (!isNative || hasSession()) return;
  // Don't log errors: for damaged JSON, the error message would contain the session's tokens.
  const copy = await preferences.getJson<SessionCopy>(sessionCopy, { userId: '', entries: {} }, () => undefined);
  if (!copy) return;
  const user = await preferences.getJson('zelkstorage-object-userId', { data: { id: '' } });
  if (user?.data.id === copy.userId) {
    for (const [key, value] of Object.entries(copy.entries)) pageStorage.setItem(key, value);
  } else {
    // The app was closed while the user was signing out: delete the copy instead of restoring the session.
    await preferences.remove(sessionCopy).catch(() => undefined);
  }
}
