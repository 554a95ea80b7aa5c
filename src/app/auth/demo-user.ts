import { signInClient } from 'app/api/sign-in';

const demoCode = '2468';

/** In development builds `?user=ann` in the start page's address signs that demo user in. */
export async function signInDemoUser(): Promise<void> {
  const username = new URLSearchParams(location.search).get('user');
  if (!username) return;
  const { confirmSignIn, signIn, signOut } = await signInClient();
  await signOut();
  await signIn({ username, options: { authFlowType: 'CUSTOM_WITHOUT_SRP' } });
  await confirmSignIn({ challengeResponse: demoCode });
}
