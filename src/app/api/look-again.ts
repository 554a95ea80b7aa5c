import { type ErrorType, isFailure } from './error-type';

const reads = 3;
const secondsApart = 3;

export const pause = (seconds: number) => new Promise((resolve) => setTimeout(resolve, seconds * 1000));

/** Reads until there is something. Only then is nothing there: a slow request may still arrive. */
export async function lookAgain<T>(read: () => Promise<T | null | undefined>): Promise<T | null> {
  for (let left = reads - 1; ; left--) {
    const found = await read();
    if (found || !left) return found ?? null;
    await pause(secondsApart);
  }
}

/** For what has to be known or done, also when the connection comes and goes. */
export async function tryThreeTimes<T>(work: () => Promise<T | ErrorType>): Promise<T | ErrorType> {
  for (let left = reads - 1; ; left--) {
    const answer = await work();
    if (!isFailure(answer) || !left) return answer;
    await pause(secondsApart);
  }
}
