import { readIdentity } from 'app/api/session';
import { signInClient } from 'app/api/sign-in';
import { preferences } from 'app/core/device/preferences';
import type { PersistedRecord } from 'app/core/store/local-database-base';
import { staysAfter } from './sign-out/leaving';

const demoCode = '2468';

/** In development builds `?user=ann` in the start page's address signs that demo user in. */
export async function signInDemoUser(): Promise<void> {
  const username = new URLSearchParams(location.search).get('user');
  if (!username) return;
  const { confirmSignIn, signIn, signOut } = await signInClient();
  await signOut();
  await signIn({ username, options: { authFlowType: 'CUSTOM_WITHOUT_SRP' } });
  await confirmSignIn({ challengeResponse: demoCode });
  const last = await preferences.getJson<PersistedRecord<{ id: string }>>('zelkstorage-object-userId', { data: {} });
  if (last && last.data.id !== readIdentity()?.attributes.sub) await forgetLastUser();
}

/**
 * Deletes the last user's data. Keeps the chosen city, the preferences that stay after a sign-out, and the information
 * that the intro was shown.
 */
async function forgetLastUser(): Promise<void> {
  const kept = ['places-guide-modal', 'main-guide-shown', 'zelkstorage-object-city'];
  await preferences.clear((key) => kept.includes(key) || staysAfter('by hand', key));
}
