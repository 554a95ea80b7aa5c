import { isFailure } from './error-type';

const timeApart = 3000;

export const waitFor = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));

/** Reads up to three times until there is something: the request that brings it about may still be on its way. */
export async function retryUntilFound<T>(read: () => Promise<T | null | undefined>): Promise<T | null> {
  return (await tryThreeTimes(read, (found) => !!found)) ?? null;
}

/** For what has to be known or done, also when the connection comes and goes. */
export async function tryThreeTimes<T>(work: () => Promise<T>, isDone = (answer: T) => !isFailure(answer)): Promise<T> {
  for (let tries = 1; ; tries++) {
    const answer = await work();
    if (isDone(answer) || tries === 3) return answer;
    await waitFor(timeApart);
  }
}
