import { hasSession } from 'app/api/session';
import { pageStorage } from 'app/core/device/page-storage';
import { isNative } from 'app/core/device/platform';
import { preferences } from 'app/core/device/preferences';

/** Every way to leave the phone clears it, since `leaving.ts` doesn't name it. */
export const sessionCopy = 'session-copy';

export interface SessionCopy {
  userId: string;
  /** Of the page's storage. */
  entries: Record<string, string>;
}

/**
 * Phones that run out of room may clear the page's storage, but not the preferences. From there the user is signed in
 * again, also without a connection, and finds what they had typed.
 */
export async function bringSessionBack(): Promise<void> {
  if (!isNative || hasSession()) return;
  // A report of damaged JSON would quote it.
  const copy = await preferences.getJson<SessionCopy>(sessionCopy, { userId: '', entries: {} }, () => undefined);
  if (!copy) return;
  const user = await preferences.getJson('zelkstorage-object-userId', { data: { id: '' } });
  if (user?.data.id === copy.userId) {
    for (const [key, value] of Object.entries(copy.entries)) pageStorage.setItem(key, value);
  } else {
    // The phone has ended the app while its user was signing out.
    await preferences.remove(sessionCopy).catch(() => undefined);
  }
}
