import { confirmSignIn, signIn, signOut } from 'aws-amplify/auth';

const demoCode = '2468';

/** In development builds `?user=ann` in the start page's address signs that demo user in. */
export async function signInDemoUser(): Promise<void> {
  const username = new URLSearchParams(location.search).get('user');
  if (!username) return;
  await signOut();
  await signIn({ username, options: { authFlowType: 'CUSTOM_WITHOUT_SRP' } });
  await confirmSignIn({ challengeResponse: demoCode });
}
