import { isFailure } from './error-type';

const timeApart = 3000;

export const waitFor = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));

/**
 * Reads a record up to three times, until it is found: the request that creates the record may still be on its way.
 * Returns null if the record isn't found.
 */
export async function retryUntilFound<T>(read: () => Promise<T | null | undefined>): Promise<T | null> {
  return (await tryThreeTimes(read, (found) => !!found)) ?? null;
}

/**
 * Runs `work` up to three times, 3 s apart, until it succeeds: for an unstable connection. Returns the last result.
 */
export async function tryThreeTimes<T>(work: () => Promise<T>, isDone = (answer: T) => !isFailure(answer)): Promise<T> {
  for (let tries = 1; ; tries++) {
    const answer = await work();
    if (isDone(answer) || tries === 3) return answer;
    await waitFor(timeApart);
  }
}
