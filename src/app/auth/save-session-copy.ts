import { readIdentity } from 'app/api/session';
import { appStateChange$ } from 'app/core/device/app';
import { pageStorage, pageStorageChange$ } from 'app/core/device/page-storage';
import { preferences } from 'app/core/device/preferences';
import { auditTime, filter, merge } from 'rxjs';
import { type SessionCopy, sessionCopy } from './session-copy';

const isToken = (key: string) => key.startsWith('CognitoIdentityServiceProvider.');
const isUnsent = (key: string) => key.startsWith('unsent ');

/**
 * Saves a copy of the session and of unsent input whenever the user leaves the app. If the phone deletes the session,
 * `bringSessionBack` restores both from the copy.
 */
export function saveSessionCopy(): void {
  const left$ = appStateChange$.pipe(filter(({ isActive }) => !isActive));
  // Also renew the copy when the tokens change or a form is sent. An old copy could restore invalid tokens, or input
  // that was already sent.
  const outdated$ = pageStorageChange$.pipe(
    filter((key) => isToken(key) || (isUnsent(key) && pageStorage.getItem(key) === null)),
    auditTime(0),
  );
  merge(left$, outdated$).subscribe(() => {
    const userId = readIdentity()?.attributes.sub;
    if (!userId) return;
    const keys = pageStorage.keys().filter((key) => isToken(key) || isUnsent(key));
    const entries = Object.fromEntries(keys.map((key) => [key, pageStorage.getItem(key)!]));
    void preferences.setJson(sessionCopy, { userId, entries } satisfies SessionCopy);
  });
}
