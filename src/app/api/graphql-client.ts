import { Injectable } from '@angular/core';
import { fetchAuthSession } from 'aws-amplify/auth';
import { AwsClient } from 'aws4fetch';
import { backendRecord } from 'environments/backend-record';
import { AuthMode } from './enums/api-constants';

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
const networkFailure: GraphqlReply = { errors: [{ message: 'Network Error' }] };

async function sendAsUser(request: Request): Promise<Response> {
  const { tokens } = await session();
  if (!tokens) throw new Error('Nobody is signed in');
  return post(() =>
    fetch(endpoint, { ...request, headers: { ...request.headers, authorization: `${tokens.accessToken}` } }),
  );
}

async function sendAsGuest(request: Request): Promise<Response> {
  const { credentials } = await guestSession();
  if (!credentials) throw new Error('No guest credentials');
  const client = new AwsClient({
    ...credentials,
    service: 'appsync',
    region: backendRecord.aws_appsync_region,
    retries: 0,
  });
  return post(() => client.fetch(endpoint, request));
}

let newGuest: ReturnType<typeof session> | undefined;

/** Requests that start together share their credentials: each by itself would be registered as another guest. */
function guestSession() {
  return (newGuest ??= session().finally(() => (newGuest = undefined)));
}

async function session() {
  try {
    return await fetchAuthSession();
  } catch (error) {
    throw (error as Error).name === 'NetworkError' ? networkFailure : error;
  }
}

async function post(send: () => Promise<Response>): Promise<Response> {
  try {
    return await send();
  } catch {
    throw networkFailure;
  }
}
