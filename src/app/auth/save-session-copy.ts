import { readIdentity } from 'app/api/session';
import { appStateChange$ } from 'app/core/device/app';
import { pageStorage, pageStorageChange$ } from 'app/core/device/page-storage';
import { preferences } from 'app/core/device/preferences';
import { auditTime, filter, merge } from 'rxjs';
import { type SessionCopy, sessionCopy } from './session-copy';

const isToken = (key: string) => key.startsWith('CognitoIdentityServiceProvider.');
const isUnsent = (key: string) => key.startsWith('unsent ');

/**
 * Saves a copy of the session and of unsent input, which `bringSessionBack` restores. This happens whenever the user
 * leaves the app. It also happens when the tokens are renewed, since the old tokens may be invalid then, and when a
 * form is sent, since that form's input must not be restored.
 */
export function saveSessionCopy(): void {
  const left$ = appStateChange$.pipe(filter(({ isActive }) => !isActive));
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
