import { signInClient } from 'app/api/sign-in';
import { isNative } from 'app/core/device/platform';
import { welcomePage } from 'app/core/device/welcome-page';
import { backendRecord } from 'environments/backend-record';
import { environment } from 'environments/environment';

export type Provider = 'Facebook' | 'Google' | 'SignInWithApple';

const { oauth, aws_user_pools_web_client_id: clientId } = backendRecord;
const service = environment.localBackend ?? `https://${oauth.domain}`;
const returnAddress = isNative ? environment.redirectUrls.ios : welcomePage;

const savedState = 'oauth_state';
const savedVerifier = 'ouath_pkce_key';

/** Begins a sign-in at the sign-in service's own page, which hands over to the provider's. */
export async function addressOfHostedPage(provider: Provider): Promise<string> {
  const { generateCodeVerifier, generateState } = await signInClient();
  const state = generateState();
  const verifier = generateCodeVerifier(128);
  sessionStorage.setItem(savedState, state);
  sessionStorage.setItem(savedVerifier, verifier.value);
  const query = new URLSearchParams({
    redirect_uri: returnAddress,
    response_type: 'code',
    client_id: clientId,
    scopes: 'aws.cognito.signin.user.admin,email,openid,phone,profile',
    state,
    identity_provider: provider,
    code_challenge: verifier.toCodeChallenge(),
    code_challenge_method: 'S256',
  });
  return `${service}/oauth2/authorize?${query}`;
}

/** Exchanges the code in the page's address for a session. Fails when it doesn't belong to the last sign-in begun here. */
export async function takeReturn(): Promise<void> {
  const query = new URLSearchParams(location.search);
  history.replaceState(history.state, '', location.pathname);
  const [state, verifier] = [savedState, savedVerifier].map((key) => sessionStorage.getItem(key));
  sessionStorage.removeItem(savedState);
  sessionStorage.removeItem(savedVerifier);
  if (!state || !verifier || query.get('state') !== state) throw new Error('This sign-in was not begun here');

  const response = await fetch(`${service}/oauth2/token`, {
    method: 'POST',
    headers: { 'content-type': 'application/x-www-form-urlencoded' },
    body: new URLSearchParams({
      grant_type: 'authorization_code',
      client_id: clientId,
      code: query.get('code') ?? '',
      redirect_uri: returnAddress,
      code_verifier: verifier,
    }),
  });
  if (!response.ok) throw new Error(`The code was refused with ${response.status}`);

  const { access_token, id_token, refresh_token } = (await response.json()) as Record<string, string>;
  const { decodeJWT, tokenOrchestrator } = await signInClient();
  const accessToken = decodeJWT(access_token);
  await tokenOrchestrator.setTokens({
    tokens: {
      accessToken,
      idToken: decodeJWT(id_token),
      refreshToken: refresh_token,
      username: String(accessToken.payload['username']),
      clockDrift: 0,
    },
  });
}
