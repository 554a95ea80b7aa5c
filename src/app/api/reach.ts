import { Subject } from 'rxjs';
import type { GraphqlReply } from './graphql-client';

const defaultTimeout = 30_000;

export const networkFailure: GraphqlReply = { errors: [{ message: 'Network Error' }] };

/** Whether a request failed without a response. The backend may have carried it out nevertheless. */
export const isUnanswered = (failure: unknown) =>
  (failure as GraphqlReply | null)?.errors?.[0]?.message === networkFailure.errors![0].message;

let silent = false;

/** Whether the last request got no response. */
export const isSilent = () => silent;

/**
 * Emits at each response from a server. A response proves that the device is online, unlike the phone's network status,
 * which also says "connected" in a tunnel. `endsSilence` is true if the previous request got no response.
 */
export const answered$ = new Subject<{ endsSilence: boolean }>();

/**
 * Runs a request to a server. Without a response, throws `networkFailure`, which has the same fields as the backend's
 * own errors.
 */
export async function reach<Answer>(exchange: () => Promise<Answer>): Promise<Answer> {
  const answer = await exchange().catch(() => {
    silent = true;
    throw networkFailure;
  });
  const endsSilence = silent;
  silent = false;
  answered$.next({ endsSilence });
  return answer;
}

/**
 * Parses a response. A status above 500 comes from a gateway, which doesn't know the outcome of the request: this
 * counts as no response.
 */
export async function jsonOf<Answer>(response: Response): Promise<Answer> {
  if (response.status > 500) throw networkFailure;
  return (await response.json()) as Answer;
}

/**
 * Runs `work`, but rejects with `networkFailure` after the timeout. The signal then aborts the requests of `work`.
 */
export function withTimeout<Answer>(
  work: (signal: AbortSignal) => Promise<Answer>,
  milliseconds = defaultTimeout,
): Promise<Answer> {
  const end = new AbortController();
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => {
      end.abort();
      reject(networkFailure);
    }, milliseconds);
    void work(end.signal)
      .then(resolve, reject)
      .finally(() => clearTimeout(timer));
  });
}
