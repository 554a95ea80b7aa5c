import { after } from 'node:test';
import { AwsClient } from 'aws4fetch';
import { startBackend, type Backend } from './backend.ts';

export interface Answer {
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- the type depends on the document
  data: any;
  errors?: { message: string }[];
}

export const clientId = 'localbackendclient00000000';

/** Starts a backend with fresh demo data, and closes it after the tests of the file. */
export async function startForTest(): Promise<Backend> {
  const backend = await startBackend({ port: 0, database: ':memory:', testSwitches: true });
  after(() => backend.close());
  return backend;
}

// eslint-disable-next-line @typescript-eslint/no-explicit-any -- the type depends on the operation
export async function callSignIn(url: string, operation: string, input: object): Promise<any> {
  const headers = { 'x-amz-target': `Service.${operation}` };
  const response = await fetch(url, { method: 'POST', headers, body: JSON.stringify(input) });
  return response.json();
}

/** Returns a client that signs requests as a guest, or as the given user. */
export async function signingClient(backend: Backend, service: string, username?: string): Promise<AwsClient> {
  const { address } = backend;
  const Logins = username ? { pool: (await signIn(backend, username)).IdToken } : {};
  const { IdentityId } = await callSignIn(`${address}/identity`, 'GetId', { Logins });
  const input = { IdentityId, Logins };
  const { Credentials } = await callSignIn(`${address}/identity`, 'GetCredentialsForIdentity', input);
  return new AwsClient({
    accessKeyId: Credentials.AccessKeyId,
    secretAccessKey: Credentials.SecretKey,
    sessionToken: Credentials.SessionToken,
    region: 'eu-west-1',
    service,
    retries: 0,
  });
}

export async function accessToken(backend: Backend, username: string): Promise<string> {
  return (await signIn(backend, username)).AccessToken;
}

async function signIn({ address }: Backend, username: string): Promise<{ AccessToken: string; IdToken: string }> {
  const { AuthenticationResult } = await callSignIn(`${address}/idp`, 'InitiateAuth', {
    AuthFlow: 'USER_PASSWORD_AUTH',
    AuthParameters: { USERNAME: username, PASSWORD: 'zelk-demo' },
    ClientId: clientId,
  });
  return AuthenticationResult;
}

/** Sends a GraphQL document as a guest, or as the user to whom the access token belongs. */
export async function ask(backend: Backend, query: string, variables = {}, token?: string): Promise<Answer> {
  const request = { method: 'POST', body: JSON.stringify({ query, variables }) };
  const url = `${backend.address}/graphql`;
  const response = token
    ? await fetch(url, { ...request, headers: { authorization: token } })
    : await (await signingClient(backend, 'appsync')).fetch(url, request);
  return (await response.json()) as Answer;
}

// eslint-disable-next-line @typescript-eslint/no-explicit-any -- records of any model
export async function storedRecords({ address }: Backend, model: string): Promise<any[]> {
  const response = await fetch(`${address}/test/records/${model}`);
  return (await response.json()) as [];
}

/** Changes or adds a record directly in the store, as if another user or device had done it. */
export async function changeRecord(backend: Backend, model: string, id: string, changes: object): Promise<void> {
  const known = (await storedRecords(backend, model)).find((record) => record.id === id);
  const body = JSON.stringify({ ...known, id, ...changes });
  await fetch(`${backend.address}/test/records/${model}`, { method: 'POST', body });
}
