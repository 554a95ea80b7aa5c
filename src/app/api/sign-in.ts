import { withTimeout } from './reach';

/** Loads the client of the sign-in service. Its code is a separate download, which guests don't need. */
export const signInClient = () => import('./sign-in-client');

/** Calls the sign-in service, with the same timeout as for the backend. */
export const askSignIn = <Answer>(question: (client: Awaited<ReturnType<typeof signInClient>>) => Promise<Answer>) =>
  withTimeout(async () => question(await signInClient()));
