import { ErrorType } from './error-type';
import { waitFor } from './retries';

const longestWaitForAnswer = 15_000;

/**
 * Returns the result of `work`, or "NETWORK" if it takes longer than 15 s. After that, `work` continues in the
 * background, since the response may still arrive, but it should send no new requests: the signal `left` has aborted.
 */
export async function withPatience<T>(
  work: (left: AbortSignal) => Promise<T>,
  left = new AbortController(),
): Promise<T | 'NETWORK'> {
  const outcome = await Promise.race([work(left.signal), waitFor(longestWaitForAnswer).then(() => ErrorType.NETWORK)]);
  if (outcome === ErrorType.NETWORK) left.abort();
  return outcome;
}
