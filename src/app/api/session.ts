import { pageStorage } from 'app/core/device/page-storage';
import { backendRecord } from 'environments/backend-record';
import { Subject } from 'rxjs';

/** Emits when the user signs in or out, also in another browser tab, and when the session ends. */
export const sessionChange$ = new Subject<void>();

/** An account, as the sign-in service describes it. */
export interface Identity {
  /**
   * The account's user name. It begins with the provider's name if the user signed in through a provider: "Google_…".
   */
  username: string;
  attributes: {
    /** The id of the account and of the user's record. */
    sub: string;
    email?: string;
    phone_number?: string;
    given_name?: string;
    family_name?: string;
    /** The access token with which the app reads the user's profile at the sign-in provider. */
    zoneinfo?: string;
  };
}

const kept = `CognitoIdentityServiceProvider.${backendRecord.aws_user_pools_web_client_id}`;
const lastUser = () => pageStorage.getItem(`${kept}.LastAuthUser`);
const readToken = (name: 'idToken' | 'refreshToken') => pageStorage.getItem(`${kept}.${lastUser()}.${name}`);

/** Whether the sign-in client has saved a session on the device. */
export const hasSession = () => lastUser() !== null;

/** The token that renews the session, valid for weeks. Null without a session. */
export const readRefreshToken = () => readToken('refreshToken');

/**
 * The signed-in user's account, read from the session on the device: this works offline, and without loading the
 * sign-in client. Null while signed out.
 */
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
