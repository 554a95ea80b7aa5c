import { Injectable } from '@angular/core';
import { AwsClient } from 'aws4fetch';
import { backendRecord } from 'environments/backend-record';
import { AuthMode } from './enums/api-constants';
import { guestCredentials } from './guest-credentials';
import { networkFailure, reach } from './reach';
import { hasSession, signInClient } from './sign-in';

export interface GraphqlReply<Data = Record<string, unknown>> {
  data?: Data | null;
  errors?: { message: string }[];
}

/**
 * Sends one document to the backend, exactly once: a request that is sent again would write
 * a booking or a message twice.
 */
@Injectable({ providedIn: 'root' })
export class GraphqlClient {
  /** Fails with the reply itself when the reply carries errors. */
  async send<Data>(document: string, variables: object | undefined, mode: AuthMode): Promise<GraphqlReply<Data>> {
    const request = {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify({ query: document, variables }),
    };
    const response = await (mode === AuthMode.AWS_IAM ? sendAsGuest(request) : sendAsUser(request));
    const reply = (await response.json()) as GraphqlReply<Data>;
    if (reply.errors?.length) throw reply;
    return reply;
  }
}

type Request = RequestInit & { headers: Record<string, string> };

const endpoint = backendRecord.aws_appsync_graphqlEndpoint;

async function sendAsUser(request: Request): Promise<Response> {
  const tokens = hasSession() && (await session()).tokens;
  if (!tokens) throw new Error('Nobody is signed in');
  return reach(() =>
    fetch(endpoint, { ...request, headers: { ...request.headers, authorization: `${tokens.accessToken}` } }),
  );
}

async function sendAsGuest(request: Request): Promise<Response> {
  const client = new AwsClient({
    ...(await guestCredentials()),
    service: 'appsync',
    region: backendRecord.aws_appsync_region,
    retries: 0,
  });
  return reach(() => client.fetch(endpoint, request));
}

async function session() {
  try {
    return await (await signInClient()).fetchAuthSession();
  } catch (error) {
    throw (error as Error).name === 'NetworkError' ? networkFailure : error;
  }
}
