import { ErrorType } from './error-type';
import { waitFor } from './retries';

const longestWaitForAnswer = 15_000;

/**
 * Returns the result of `work`, or "NETWORK" if it takes longer than 15 s. The work continues in the background, so
 * that a late response still counts. Once `left` is aborted, the work should send no new requests.
 */
export async function withPatience<T>(
  work: (left: AbortSignal) => Promise<T>,
  left = new AbortController(),
): Promise<T | 'NETWORK'> {
  const outcome = await Promise.race([work(left.signal), waitFor(longestWaitForAnswer).then(() => ErrorType.NETWORK)]);
  if (outcome === ErrorType.NETWORK) left.abort();
  return outcome;
}
