import type { GraphqlReply } from './graphql-client';

export const networkFailure: GraphqlReply = { errors: [{ message: 'Network Error' }] };

/** Sends a request; without a connection it fails as the backend's own answers do. */
export async function reach(send: () => Promise<Response>): Promise<Response> {
  try {
    return await send();
  } catch {
    throw networkFailure;
  }
}
