import { Injectable } from '@angular/core';
import { AwsClient } from 'aws4fetch';
import { backendRecord } from 'environments/backend-record';
import { addViewCountQuery, incrementCountQuery, updateCounterQuery } from './documents/counters';
import { AuthMode } from './enums/api-constants';
import { guestCredentials } from './guest-credentials';
import { withTimeout, jsonOf, networkFailure, reach } from './reach';
import { isRefusedForTime, learnTime, signingTime } from './server-clock';
import { hasSession } from './session';
import { signInClient } from './sign-in';

export interface GraphqlReply<Data = Record<string, unknown>> {
  data?: Data | null;
  errors?: { message: string; errorType?: string }[];
}

/**
 * Sends a GraphQL document to the backend. After a lost response, it isn't sent again, since a mutation could run
 * twice. `createOnce` of `ApiService` retries safely.
 */
@Injectable({ providedIn: 'root' })
export class GraphqlClient {
  /** Rejects with the response if it contains errors or lacks data. */
  async send<Data>(document: string, variables: object | undefined, mode: AuthMode): Promise<GraphqlReply<Data>> {
    const send = mode === AuthMode.AWS_IAM ? sendAsGuest : sendAsUser;
    const reply = await withTimeout((signal) =>
      send({
        method: 'POST',
        headers: { 'content-type': 'application/json' },
        body: JSON.stringify({ query: document, variables }),
        signal,
        // A tap on a link is counted while the link's page may already be replacing the app.
        keepalive: counts.includes(document),
      }),
    );
    // A response with neither errors nor data comes from a gateway, not from the backend.
    if (reply.errors?.length || !reply.data) throw reply;
    return reply as GraphqlReply<Data>;
  }
}

type Request = RequestInit & { headers: Record<string, string> };

const counts: string[] = [incrementCountQuery, addViewCountQuery, updateCounterQuery];

const endpoint = backendRecord.aws_appsync_graphqlEndpoint;

async function sendAsUser(request: Request): Promise<GraphqlReply> {
  const send = async (forceRefresh = false) => {
    const headers = { ...request.headers, authorization: await accessToken(forceRefresh) };
    return exchange(endpoint, { ...request, headers });
  };
  const reply = await send();
  // If the token was refused, retry with a new token. If the session has ended, getting a new token fails, and the app
  // opens the welcome page.
  return reply.errors?.[0]?.errorType === 'UnauthorizedException' ? send(true) : reply;
}

async function sendAsGuest(request: Request): Promise<GraphqlReply> {
  const signer = new AwsClient({
    ...(await guestCredentials()),
    service: 'appsync',
    region: backendRecord.aws_appsync_region,
  });
  const send = async () => exchange(await signer.sign(endpoint, { ...request, aws: { datetime: signingTime() } }));
  const reply = await send();
  return isRefusedForTime(reply.errors?.[0]?.message) ? send() : reply;
}

function exchange(address: RequestInfo, request?: RequestInit): Promise<GraphqlReply> {
  return reach(async () => {
    const askedAt = Date.now();
    const response = await fetch(address, request);
    learnTime(response.headers.get('date'), askedAt);
    return jsonOf(response);
  });
}

async function accessToken(forceRefresh: boolean): Promise<string> {
  const tokens = hasSession() && (await session(forceRefresh)).tokens;
  if (!tokens) throw new Error('Nobody is signed in');
  return `${tokens.accessToken}`;
}

async function session(forceRefresh: boolean) {
  try {
    return await (await signInClient()).fetchAuthSession({ forceRefresh });
  } catch (error) {
    throw (error as Error).name === 'NetworkError' ? networkFailure : error;
  }
}
