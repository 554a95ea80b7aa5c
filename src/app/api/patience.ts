import { ErrorType } from './error-type';
import { waitFor } from './retries';

const longestWaitForAnswer = 15_000;

/**
 * Returns the result of `work`, or "NETWORK" after 15 s. `work` then continues in the background, since its response
 * may still arrive. The signal `left` aborts to tell `work` that it should send no new requests.
 */
export async function withPatience<T>(
  work: (left: AbortSignal) => Promise<T>,
  left = new AbortController(),
): Promise<T | 'NETWORK'> {
  const outcome = await Promise.race([work(left.signal), waitFor(longestWaitForAnswer).then(() => ErrorType.NETWORK)]);
  if (outcome === ErrorType.NETWORK) left.abort();
  return outcome;
}
