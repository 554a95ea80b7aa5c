/** The client of the sign-in service: a download of its own, which no guest needs to look around. */
export const signInClient = () => import('./sign-in-client');
