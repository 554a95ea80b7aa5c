import { pageStorage } from 'app/core/device/page-storage';
import { backendRecord } from 'environments/backend-record';
import { environment } from 'environments/environment';
import { inTime, reach } from './reach';

/** What a request is signed with when it needs nobody to be signed in. */
export interface GuestCredentials {
  accessKeyId: string;
  secretAccessKey: string;
  sessionToken: string;
}

const savedIdentity = 'guest-identity';
const lifetime = 50 * 60 * 1000;

let current: { credentials: Promise<GuestCredentials>; until: number } | undefined;

/**
 * Requests share them as long as they hold. Asked for without the sign-in client, whose code would otherwise
 * have to arrive before the first places can be asked for.
 */
export function guestCredentials(): Promise<GuestCredentials> {
  if (!current || Date.now() > current.until) {
    const asked = { credentials: fetchCredentials(), until: Date.now() + lifetime };
    current = asked;
    asked.credentials.catch(() => {
      if (current === asked) current = undefined;
    });
  }
  return current.credentials;
}

async function fetchCredentials(): Promise<GuestCredentials> {
  const known = pageStorage.getItem(savedIdentity);
  // The service forgets identities that have not been used for long.
  return (known && (await credentialsOf(known))) || credentialsOfNewGuest();
}

async function credentialsOfNewGuest(): Promise<GuestCredentials> {
  const { IdentityId } = await ask<{ IdentityId?: string }>('GetId', {
    IdentityPoolId: backendRecord.aws_cognito_identity_pool_id,
  });
  const credentials = IdentityId && (await credentialsOf(IdentityId));
  if (!credentials) throw new Error('No guest credentials');
  pageStorage.setItem(savedIdentity, IdentityId);
  return credentials;
}

async function credentialsOf(IdentityId: string): Promise<GuestCredentials | null> {
  const { Credentials } = await ask<{
    Credentials?: { AccessKeyId: string; SecretKey: string; SessionToken: string };
  }>('GetCredentialsForIdentity', { IdentityId });
  if (!Credentials) return null;
  const { AccessKeyId, SecretKey, SessionToken } = Credentials;
  return { accessKeyId: AccessKeyId, secretAccessKey: SecretKey, sessionToken: SessionToken };
}

/** A refusal is an answer, too: one without what was asked for. */
async function ask<Answer>(operation: string, input: object): Promise<Answer> {
  const region = backendRecord.aws_cognito_region;
  const address = environment.localBackend
    ? `${environment.localBackend}/identity`
    : `https://cognito-identity.${region}.amazonaws.com/`;
  const headers = {
    'content-type': 'application/x-amz-json-1.1',
    'x-amz-target': `AWSCognitoIdentityService.${operation}`,
  };
  const request = { method: 'POST', headers, body: JSON.stringify(input) };
  const text = await inTime((signal) => reach(async () => (await fetch(address, { ...request, signal })).text()));
  return JSON.parse(text) as Answer;
}
