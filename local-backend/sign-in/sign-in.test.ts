import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Amplify } from 'aws-amplify';
import * as auth from 'aws-amplify/auth';
import { parseAmplifyConfig } from 'aws-amplify/utils';
import { ask, clientId, startForTest } from '../test-support.ts';
import { oneTimeCode } from './user-pool.ts';

const backend = await startForTest();

const record = {
  aws_project_region: 'eu-west-1',
  aws_cognito_identity_pool_id: 'eu-west-1:00000000-0000-4000-8000-000000000000',
  aws_user_pools_id: 'eu-west-1_LocalPool',
  aws_user_pools_web_client_id: clientId,
};
const config = parseAmplifyConfig(record);
Object.assign(config.Auth!.Cognito, {
  userPoolEndpoint: `${backend.address}/idp`,
  identityPoolEndpoint: `${backend.address}/identity`,
});
Amplify.configure(config);

const byCode = { authFlowType: 'CUSTOM_WITHOUT_SRP' } as const;
const byPassword = { authFlowType: 'USER_PASSWORD_AUTH' } as const;

test('a guest gets credentials without signing in', async () => {
  const { credentials, tokens } = await auth.fetchAuthSession();
  assert.ok(credentials?.sessionToken);
  assert.equal(tokens, undefined);
});

test('a new phone number signs up and signs in by the code alone', async () => {
  const username = '+447700900123';
  const signUp = { username, password: '8301745526190', options: { userAttributes: { phone_number: username } } };
  assert.equal((await auth.signUp(signUp)).isSignUpComplete, true);
  await assert.rejects(auth.signUp(signUp), { name: 'UsernameExistsException' });

  const { nextStep } = await auth.signIn({ username, options: byCode });
  assert.equal(nextStep.signInStep, 'CONFIRM_SIGN_IN_WITH_CUSTOM_CHALLENGE');
  assert.equal((await auth.confirmSignIn({ challengeResponse: '0000' })).isSignedIn, false, 'asked for the code again');
  assert.equal((await auth.confirmSignIn({ challengeResponse: oneTimeCode })).isSignedIn, true);

  assert.equal((await auth.getCurrentUser()).username, username);
  assert.equal((await auth.fetchUserAttributes()).phone_number, username);
  await auth.deleteUser();
  await assert.rejects(auth.signIn({ username, options: byCode }), { name: 'UserNotFoundException' });
});

test('three wrong codes end the sign-in', async () => {
  await auth.signIn({ username: 'ann', options: byCode });
  await auth.confirmSignIn({ challengeResponse: '1111' });
  await auth.confirmSignIn({ challengeResponse: '2222' });
  await assert.rejects(auth.confirmSignIn({ challengeResponse: '3333' }), { name: 'NotAuthorizedException' });
});

test('an e-mail address is confirmed before it signs in, and its password can be reset', async () => {
  const username = 'dora@example.com';
  const options = { userAttributes: { email: username } };
  await assert.rejects(auth.signUp({ username, password: 'short', options }), { name: 'InvalidPasswordException' });
  const { nextStep } = await auth.signUp({ username, password: 'first-password', options });
  assert.equal(nextStep.signUpStep, 'CONFIRM_SIGN_UP');

  const signIn = (password: string) => auth.signIn({ username, password, options: byPassword });
  assert.equal((await signIn('first-password')).nextStep.signInStep, 'CONFIRM_SIGN_UP');
  await auth.resendSignUpCode({ username });
  await assert.rejects(auth.confirmSignUp({ username, confirmationCode: '0000' }), { name: 'CodeMismatchException' });
  await auth.confirmSignUp({ username, confirmationCode: oneTimeCode });

  await auth.resetPassword({ username });
  await auth.confirmResetPassword({ username, confirmationCode: oneTimeCode, newPassword: 'second-password' });
  await assert.rejects(signIn('first-password'), { name: 'NotAuthorizedException' });
  assert.equal((await signIn('second-password')).isSignedIn, true);
  await auth.signOut();
});

test('a sign-in lasts over a refresh of its tokens and ends everywhere at once', async () => {
  await auth.signIn({ username: 'ann', password: 'zelk-demo', options: byPassword });
  const first = await auth.fetchAuthSession();
  const refreshed = await auth.fetchAuthSession({ forceRefresh: true });
  const token = refreshed.tokens!.accessToken.toString();
  assert.notEqual(token, first.tokens!.accessToken.toString());
  assert.ok(refreshed.credentials?.sessionToken, 'a signed-in user has signing credentials too');

  const ownMail = '{ getUser(id: "0a11ce00-0000-4000-8000-000000000001") { email } }';
  assert.equal((await ask(backend, ownMail, {}, token)).data.getUser.email, 'ann@example.com');
  await auth.signOut({ global: true });
  assert.match((await ask(backend, ownMail, {}, token)).errors![0].message, /not authorized/);
});
