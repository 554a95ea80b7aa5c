import { pageStorage } from 'app/core/device/page-storage';
import { backendRecord } from 'environments/backend-record';
import { Subject } from 'rxjs';

/** Somebody has signed in or out, or the session has ended by itself. */
export const sessionChange$ = new Subject<void>();

/** What the sign-in service tells about an account. */
export interface Identity {
  /** Holds the provider's name when the user has come through one: "Google_…". */
  username: string;
  attributes: {
    /** The id of the account and of the user's record. */
    sub: string;
    email?: string;
    phone_number?: string;
    given_name?: string;
    family_name?: string;
    /** The provider's access token. */
    zoneinfo?: string;
  };
}

const kept = `CognitoIdentityServiceProvider.${backendRecord.aws_user_pools_web_client_id}`;
const lastUser = () => pageStorage.getItem(`${kept}.LastAuthUser`);
const readToken = (name: 'idToken' | 'refreshToken') => pageStorage.getItem(`${kept}.${lastUser()}.${name}`);

/** Whether the client has left a session on the device. */
export const hasSession = () => lastUser() !== null;

/** What renews the session, for weeks. */
export const readRefreshToken = () => readToken('refreshToken');

/** Who is signed in on the device, as its session says: without the client and without a connection. */
export function readIdentity(): Identity | null {
  const payload = readToken('idToken')?.split('.')[1]?.replaceAll('-', '+').replaceAll('_', '/');
  if (!payload) return null;
  try {
    const bytes = Uint8Array.from(atob(payload), (letter) => letter.charCodeAt(0));
    const { 'cognito:username': username, ...attributes } = JSON.parse(new TextDecoder().decode(bytes));
    return { username, attributes };
  } catch {
    return null;
  }
}
