import { ErrorType } from './error-type';
import { waitFor } from './retries';

const longestWaitForAnswer = 15_000;

/**
 * Ends the wait for a backend that doesn't answer after 15 s, with "NETWORK". The work goes on, so that a late answer
 * still counts; once `left` is aborted, it should send nothing new.
 */
export async function withPatience<T>(
  work: (left: AbortSignal) => Promise<T>,
  left = new AbortController(),
): Promise<T | 'NETWORK'> {
  const outcome = await Promise.race([work(left.signal), waitFor(longestWaitForAnswer).then(() => ErrorType.NETWORK)]);
  if (outcome === ErrorType.NETWORK) left.abort();
  return outcome;
}
