/*
 * Checks the sign-in services from the outside, mostly through the real Amplify client, which is
 * pointed at a local backend. Where Amplify hides a detail, such as the session of a challenge or
 * the redirects of a provider, the tests send the requests themselves. The tests share one backend
 * and one Amplify state, so they depend on their order: accounts created in one remain for the
 * next, and a test that signs in also signs out or deletes its user.
 */
import assert from 'node:assert/strict';
import { createHash } from 'node:crypto';
import { test } from 'node:test';
import { Amplify } from 'aws-amplify';
import * as auth from 'aws-amplify/auth';
import { parseAmplifyConfig } from 'aws-amplify/utils';
import { ask, callSignIn, clientId, startForTest } from '../test-support.ts';
import { oneTimeCode } from './user-pool.ts';

/**
 * The address is known only once the backend runs, so this must come before the configuration.
 */
const backend = await startForTest();

const record = {
  aws_project_region: 'eu-west-1',
  aws_cognito_identity_pool_id: 'eu-west-1:00000000-0000-4000-8000-000000000000',
  aws_user_pools_id: 'eu-west-1_LocalPool',
  aws_user_pools_web_client_id: clientId,
};
const config = parseAmplifyConfig(record);
// The parsed configuration names just a region and pools, with which Amplify would call AWS. These
// two endpoints send its calls to the local backend instead.
Object.assign(config.Auth!.Cognito, {
  userPoolEndpoint: `${backend.address}/idp`,
  identityPoolEndpoint: `${backend.address}/identity`,
});
Amplify.configure(config);

/**
 * In this flow the backend asks for a one-time code, and `signIn` needs no password.
 */
const byCode = { authFlowType: 'CUSTOM_WITHOUT_SRP' } as const;
const byPassword = { authFlowType: 'USER_PASSWORD_AUTH' } as const;

// Runs first, while nobody has signed in yet. Otherwise `tokens` would be set.
test('a guest gets credentials without signing in', async () => {
  const { credentials, tokens } = await auth.fetchAuthSession();
  assert.ok(credentials?.sessionToken);
  assert.equal(tokens, undefined);
});

test('a new phone number signs up, and signs in with a code instead of a password', async () => {
  const username = '+447700900123';
  // Amplify's `signUp` requires a password, although this user later signs in with a code alone.
  const signUp = { username, password: '8301745526190', options: { userAttributes: { phone_number: username } } };
  // An account with a phone number is complete at once, unlike one with an e-mail address, which
  // has to be confirmed first.
  assert.equal((await auth.signUp(signUp)).isSignUpComplete, true);
  await assert.rejects(auth.signUp(signUp), { name: 'UsernameExistsException' });

  const { nextStep } = await auth.signIn({ username, options: byCode });
  assert.equal(nextStep.signInStep, 'CONFIRM_SIGN_IN_WITH_CUSTOM_CHALLENGE');
  // A wrong code doesn't throw at first. The backend replies with another challenge, and Amplify
  // remembers its session for the next line.
  assert.equal((await auth.confirmSignIn({ challengeResponse: '0000' })).isSignedIn, false, 'asked for the code again');
  assert.equal((await auth.confirmSignIn({ challengeResponse: oneTimeCode })).isSignedIn, true);

  assert.equal((await auth.getCurrentUser()).username, username);
  assert.equal((await auth.fetchUserAttributes()).phone_number, username);
  // Deleting the user also clears the client's sign-in, so the next test can sign in as Ann.
  await auth.deleteUser();
  await assert.rejects(auth.signIn({ username, options: byCode }), { name: 'UserNotFoundException' });
});

test('three wrong codes end the sign-in', async () => {
  await auth.signIn({ username: 'ann', options: byCode });
  // The first two wrong codes each lead to a new challenge. Only the third is refused with an
  // error.
  await auth.confirmSignIn({ challengeResponse: '1111' });
  await auth.confirmSignIn({ challengeResponse: '2222' });
  await assert.rejects(auth.confirmSignIn({ challengeResponse: '3333' }), { name: 'NotAuthorizedException' });
});

test('accepts the code only for the latest challenge', async () => {
  // Amplify would replace the session with the latest one by itself, so an old session can only be
  // sent by hand.
  const call = (operation: string, input: object) => callSignIn(`${backend.address}/idp`, operation, input);
  const first = await call('InitiateAuth', { AuthFlow: 'CUSTOM_AUTH', AuthParameters: { USERNAME: 'ann' } });
  const answer = (Session: string, ANSWER: string) =>
    call('RespondToAuthChallenge', { Session, ChallengeResponses: { USERNAME: 'ann', ANSWER } });
  // The wrong code uses up the first session and brings a second one.
  const second = await answer(first.Session, '0000');
  // The code is right here, so the outdated session is the only reason for the refusal.
  assert.equal((await answer(first.Session, oneTimeCode)).__type, 'NotAuthorizedException');
  assert.ok((await answer(second.Session, oneTimeCode)).AuthenticationResult);
});

test('accepts only e-mail addresses and phone numbers as user names, which are case-sensitive', async () => {
  // `email` defaults to the user name. The loop below passes a valid address instead, so that the
  // user name alone can cause the refusal.
  const signUp = (username: string, email = username) =>
    auth.signUp({ username, password: 'first-password', options: { userAttributes: { email } } });
  // Ann's user name is `ann`, but accounts are also found by their e-mail address, so hers is
  // taken as well. With a capital A it counts as a different name.
  await assert.rejects(signUp('ann@example.com'), { name: 'UsernameExistsException' });
  await signUp('Ann@example.com');
  // The first name belongs to a venue. The second is what the provider sign-in gives Nina's
  // account, which it looks up by that name: whoever had registered it before would share the
  // account with her.
  for (const ownerOfRecords of ['marigold-kitchen', 'Google_117640021853908214417']) {
    await assert.rejects(signUp(ownerOfRecords, 'gert@example.com'), { name: 'UserLambdaValidationException' });
  }
});

test('requires a confirmed e-mail address to sign in, and can reset the password', async () => {
  const username = 'frida@example.com';
  const options = { userAttributes: { email: username } };
  await assert.rejects(auth.signUp({ username, password: 'short', options }), { name: 'InvalidPasswordException' });
  const { nextStep } = await auth.signUp({ username, password: 'first-password', options });
  assert.equal(nextStep.signUpStep, 'CONFIRM_SIGN_UP');

  const signIn = (password: string) => auth.signIn({ username, password, options: byPassword });
  // The password is right, but the account isn't confirmed. Amplify reports this as a next step
  // and not as an error.
  assert.equal((await signIn('first-password')).nextStep.signInStep, 'CONFIRM_SIGN_UP');
  await auth.resendSignUpCode({ username });
  await assert.rejects(auth.confirmSignUp({ username, confirmationCode: '0000' }), { name: 'CodeMismatchException' });
  await auth.confirmSignUp({ username, confirmationCode: oneTimeCode });

  await auth.resetPassword({ username });
  await auth.confirmResetPassword({ username, confirmationCode: oneTimeCode, newPassword: 'second-password' });
  // The old password has to fail before the new one is tried, since Amplify refuses another
  // sign-in while a user is signed in.
  await assert.rejects(signIn('first-password'), { name: 'NotAuthorizedException' });
  assert.equal((await signIn('second-password')).isSignedIn, true);
  // Leaves the client signed out for the next test.
  await auth.signOut();
});

test('a session survives a token refresh, and a global sign-out ends it', async () => {
  await auth.signIn({ username: 'ann', password: 'zelk-demo', options: byPassword });
  const first = await auth.fetchAuthSession();
  // Forces a renewal although the first tokens are still valid for almost an hour.
  const refreshed = await auth.fetchAuthSession({ forceRefresh: true });
  const token = refreshed.tokens!.accessToken.toString();
  assert.notEqual(token, first.tokens!.accessToken.toString());
  assert.ok(refreshed.credentials?.sessionToken, 'a signed-in user has signing credentials too');

  // Asks for a private field of Ann's own record, so the answer shows whether the backend still
  // accepts the token.
  const ownMail = '{ getUser(id: "0a11ce00-0000-4000-8000-000000000001") { email } }';
  assert.equal((await ask(backend, ownMail, {}, token)).data.getUser.email, 'ann@example.com');
  await auth.signOut({ global: true });
  // The token hasn't expired. It is refused because the global sign-out has removed the session
  // that it refers to.
  assert.match((await ask(backend, ownMail, {}, token)).errors![0].message, /not authorized/);
});

test('a user of another provider signs in with a code that works only once', async () => {
  // PKCE allows verifiers of 43 to 128 characters, so this one has the greatest length.
  const verifier = 'v'.repeat(128);
  const redirect_uri = 'http://localhost:8100/welcome/';
  // `changes` comes last in the query, so a call can replace a single parameter or add a `choice`.
  const authorize = async (changes = {}) => {
    const query = new URLSearchParams({
      redirect_uri,
      response_type: 'code',
      client_id: clientId,
      state: 'a state',
      identity_provider: 'Google',
      code_challenge: createHash('sha256').update(verifier).digest('base64url'),
      code_challenge_method: 'S256',
      ...changes,
    });
    // Without `manual`, `fetch` would follow the redirect to the app's address, where nothing
    // listens, and the `location` header would be lost.
    return fetch(`${backend.address}/oauth2/authorize?${query}`, { redirect: 'manual' });
  };
  const exchange = (code: string | null, changes = {}) => {
    const form = { grant_type: 'authorization_code', client_id: clientId, redirect_uri, code_verifier: verifier };
    const body = new URLSearchParams({ ...form, code: code ?? '', ...changes });
    return fetch(`${backend.address}/oauth2/token`, { method: 'POST', body });
  };
  // Works only for choices that end in a redirect. It also checks that `state` comes back
  // unchanged, both with a code and with an error.
  const choose = async (choice: string) => {
    const location = new URL((await authorize({ choice })).headers.get('location')!);
    assert.equal(location.searchParams.get('state'), 'a state');
    return location.searchParams;
  };

  const page = await (await authorize()).text();
  // Takes the first account on the page, which is Nina's. The pattern relies on Google ids
  // consisting of digits.
  const [, nina] = /choice=(\d+)/.exec(page)!;
  assert.equal((await choose('cancel')).get('error'), 'access_denied');
  // A foreign return address gets a plain 400 and no redirect, not even one with an error.
  assert.equal((await authorize({ redirect_uri: 'https://elsewhere.example/welcome/' })).status, 400);

  // Each value differs from what the code was issued for. The address is one that the app may use,
  // so it fails only because it isn't the one from the authorize request.
  const others = { code_verifier: 'w'.repeat(128), redirect_uri: 'capacitor://localhost/welcome/', client_id: 'x' };
  for (const [name, value] of Object.entries(others)) {
    // Every attempt needs a new code, because the exchange takes the code before it compares the
    // other fields.
    const { status } = await exchange((await choose(nina)).get('code'), { [name]: value });
    assert.equal(status, 400, `another ${name}`);
  }
  const code = (await choose(nina)).get('code');
  const { id_token } = (await (await exchange(code)).json()) as Record<string, string>;
  assert.equal((await exchange(code)).status, 400, 'a second time');

  // The ID token carries the account's attributes, among them `zoneinfo` with the provider's
  // access token, which the profile request below uses.
  const identity = auth.decodeJWT(id_token).payload;
  assert.equal(identity['cognito:username'], `Google_${nina}`);
  const headers = { authorization: `Bearer ${identity.zoneinfo}` };
  const profile = await (await fetch(`${backend.address}/profiles/google`, { headers })).json();
  const { names, photos } = profile as { names: object[]; photos: { url: string }[] };
  // The names in the profile must match those in the token, which shows that the access token
  // leads to the same person.
  assert.deepEqual(names, [{ givenName: identity.given_name, familyName: identity.family_name }]);
  assert.equal((await fetch(photos[0].url)).headers.get('content-type'), 'image/svg+xml');
  assert.equal((await fetch(`${backend.address}/profiles/facebook?access_token=`)).status, 401);
});
