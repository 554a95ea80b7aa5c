import { ErrorType } from './error-type';
import { waitFor } from './retries';

const longestWaitForAnswer = 15_000;

/**
 * Returns the result of `work`, or "NETWORK" if it takes longer than 15 s. `work` may then finish its running request
 * in the background. The signal `left` tells it not to send another one.
 */
export async function withPatience<T>(
  work: (left: AbortSignal) => Promise<T>,
  left = new AbortController(),
): Promise<T | 'NETWORK'> {
  const outcome = await Promise.race([work(left.signal), waitFor(longestWaitForAnswer).then(() => ErrorType.NETWORK)]);
  if (outcome === ErrorType.NETWORK) left.abort();
  return outcome;
}
