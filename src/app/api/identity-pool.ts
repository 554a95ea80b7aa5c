import { backendRecord } from 'environments/backend-record';
import { environment } from 'environments/environment';
import { withTimeout, jsonOf, reach } from './reach';

/** The keys that sign a request. */
export interface Credentials {
  accessKeyId: string;
  secretAccessKey: string;
  sessionToken: string;
}

/** A signed-in user's ID token, stored under the name of the user pool that issued it. */
type Logins = Record<string, string>;

/** Returns an identity and its credentials: the user's if `Logins` is given, or else those of a new guest. */
export async function identify(Logins?: Logins): Promise<{ identity: string; credentials: Credentials }> {
  const IdentityPoolId = backendRecord.aws_cognito_identity_pool_id;
  const { IdentityId: identity } = await ask<{ IdentityId?: string }>('GetId', { IdentityPoolId, Logins });
  const credentials = identity && (await credentialsOf(identity, Logins));
  if (!credentials) throw new Error('No credentials');
  return { identity, credentials };
}

export async function credentialsOf(IdentityId: string, Logins?: Logins): Promise<Credentials | null> {
  const { Credentials } = await ask<{
    Credentials?: { AccessKeyId: string; SecretKey: string; SessionToken: string };
  }>('GetCredentialsForIdentity', { IdentityId, Logins });
  if (!Credentials) return null;
  const { AccessKeyId, SecretKey, SessionToken } = Credentials;
  return { accessKeyId: AccessKeyId, secretAccessKey: SecretKey, sessionToken: SessionToken };
}

/**
 * Calls the identity service. If the service refuses the request, this doesn't throw: the response just lacks the
 * requested fields.
 */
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
  return withTimeout((signal) => reach(async () => jsonOf<Answer>(await fetch(address, { ...request, signal }))));
}
