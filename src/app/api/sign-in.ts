import { withTimeout } from './reach';

/** The client of the sign-in service: a download of its own, which no guest needs to look around. */
export const signInClient = () => import('./sign-in-client');

/** Asks the sign-in service, which gets as long for its answer as the backend. */
export const askSignIn = <Answer>(question: (client: Awaited<ReturnType<typeof signInClient>>) => Promise<Answer>) =>
  withTimeout(async () => question(await signInClient()));
