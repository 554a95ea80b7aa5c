import { withTimeout } from 'app/api/reach';
import { signInClient } from 'app/api/sign-in';
import { isNative } from 'app/core/device/platform';
import { preferences } from 'app/core/device/preferences';
import { welcomePage } from 'app/core/device/welcome-page';
import { keptLink } from 'app/core/kept-link';
import { backendRecord } from 'environments/backend-record';
import { environment } from 'environments/environment';
import { type Interrupted, handOver } from './interrupted';

export type Provider = 'Facebook' | 'Google' | 'SignInWithApple';

const { oauth, aws_user_pools_web_client_id: clientId } = backendRecord;
const service = environment.localBackend ?? `https://${oauth.domain}`;
const returnAddress = isNative ? environment.redirectUrls.ios : welcomePage;

/**
 * The storage keys for the last sign-in that was started on this device: the values that verify the provider's
 * response, and the page and unsent input to restore after the sign-in.
 */
const saved = { state: 'oauth_state', verifier: 'ouath_pkce_key', interrupted: 'oauth_interrupted' };

/**
 * Storage for a sign-in that isn't finished yet. Phones may close the app while the provider's page is open, which
 * clears the session storage. So each value is also saved in the preferences.
 */
const pending = {
  read: async (key: string) => sessionStorage.getItem(key) ?? preferences.get(key),
  async write(key: string, value: string): Promise<void> {
    sessionStorage.setItem(key, value);
    await preferences.set(key, value);
  },
};

/**
 * Deletes the data of an unfinished sign-in, once the user has come back from the provider's page or signed in
 * another way.
 */
export async function forgetHostedPage(): Promise<void> {
  for (const key of Object.values(saved)) {
    sessionStorage.removeItem(key);
    await preferences.remove(key);
  }
}

/**
 * Starts a sign-in with a provider. Returns the address of the sign-in service's page, which redirects to the
 * provider's page.
 */
export async function beginAtHostedPage(provider: Provider, interrupted: Interrupted): Promise<string> {
  const { generateCodeVerifier, generateState } = await signInClient();
  const state = generateState();
  const verifier = generateCodeVerifier(128);
  await pending.write(saved.state, state);
  await pending.write(saved.verifier, verifier.value);
  await pending.write(saved.interrupted, JSON.stringify(interrupted));
  return addressOfHostedPage(provider, state, verifier.toCodeChallenge());
}

export function addressOfHostedPage(provider: Provider, state: string, challenge: string): string {
  const query = new URLSearchParams({
    redirect_uri: returnAddress,
    response_type: 'code',
    client_id: clientId,
    scopes: 'aws.cognito.signin.user.admin,email,openid,phone,profile',
    state,
    identity_provider: provider,
    code_challenge: challenge,
    code_challenge_method: 'S256',
  });
  return `${service}/oauth2/authorize?${query}`;
}

/** Exchanges the code in the provider's response for a session, and restores the user's page and input. */
export async function finishAtHostedPage(answer: URLSearchParams): Promise<void> {
  const verifier = await pending.read(saved.verifier);
  const isOurs = !!verifier && answer.get('state') === (await pending.read(saved.state));
  // If the response belongs to an earlier attempt to sign in, reject it before deleting any data, so that the user can
  // still finish the latest attempt.
  if (!isOurs) throw new Error('This sign-in was not begun here, or a later one was');
  const interrupted = JSON.parse((await pending.read(saved.interrupted)) ?? '{}') as Partial<Interrupted>;
  await keptLink.saveWayBack(interrupted);
  await forgetHostedPage();
  if (!answer.has('code')) throw new Error(`The provider has answered "${answer.get('error')}"`);

  const form = {
    grant_type: 'authorization_code',
    client_id: clientId,
    code: answer.get('code')!,
    redirect_uri: returnAddress,
    code_verifier: verifier,
  };
  const send = (signal: AbortSignal) =>
    fetch(`${service}/oauth2/token`, { method: 'POST', body: new URLSearchParams(form), signal });
  // If the request fails to get through, the code is usually still valid: retry once.
  const response = await withTimeout((signal) => send(signal).catch(() => send(signal)));
  if (!response.ok) throw new Error(`The code was refused with ${response.status}`);
  await saveSession((await response.json()) as TokenAnswer, interrupted);
}

interface TokenAnswer {
  access_token: string;
  id_token: string;
  refresh_token: string;
}

async function saveSession(
  { access_token, id_token, refresh_token }: TokenAnswer,
  interrupted: Partial<Interrupted>,
): Promise<void> {
  const { decodeJWT, tokenOrchestrator } = await signInClient();
  const accessToken = decodeJWT(access_token);
  const { iat = 0, sub = '', username } = accessToken.payload;
  handOver(interrupted, sub);
  await keptLink.saveWayBack(interrupted, sub);
  // Another user may have signed in meanwhile: end that session first.
  await tokenOrchestrator.clearTokens();
  await tokenOrchestrator.setTokens({
    tokens: {
      accessToken,
      idToken: decodeJWT(id_token),
      refreshToken: refresh_token,
      username: String(username),
      // How many milliseconds the server's clock is ahead of the phone's, which may be wrong.
      clockDrift: iat * 1000 - Date.now(),
    },
  });
}
