import { Subject } from 'rxjs';
import type { GraphqlReply } from './graphql-client';

const defaultTimeout = 30_000;

export const networkFailure: GraphqlReply = { errors: [{ message: 'Network Error' }] };

/** Whether a request got no answer: what it asked for may have been done all the same. */
export const isUnanswered = (failure: unknown) =>
  (failure as GraphqlReply | null)?.errors?.[0]?.message === networkFailure.errors![0].message;

let silent = false;

/** Whether the last request got no answer. */
export const isSilent = () => silent;

/** An answer has come. A phone may count as connected while none does: in a tunnel, or behind a hotel's own page. */
export const answered$ = new Subject<{ endsSilence: boolean }>();

/** Exchanges something with a server; without a connection it fails as the backend's own answers do. */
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

/** A gateway that answers in place of the server can't tell what became of the request: that counts as no answer. */
export async function jsonOf<Answer>(response: Response): Promise<Answer> {
  if (response.status > 500) throw networkFailure;
  return (await response.json()) as Answer;
}

/** Gives up what gets no answer, as if there were no connection. The signal ends the requests that belong to it. */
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
