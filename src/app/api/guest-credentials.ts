import { pageStorage } from 'app/core/device/page-storage';
import { type Credentials, credentialsOf, identify } from './identity-pool';

const savedIdentity = 'guest-identity';
const lifetime = 50 * 60 * 1000;

let current: { credentials: Promise<Credentials>; askedAt: number } | undefined;

/**
 * What a request is signed with when it needs nobody to be signed in. Requests share the credentials as long as they
 * hold. They are fetched without the sign-in client, whose code would otherwise have to arrive before the first places
 * can be asked for.
 */
export function guestCredentials(): Promise<Credentials> {
  const now = Date.now();
  // The phone's clock may have been set back since.
  if (!current || now < current.askedAt || now > current.askedAt + lifetime) {
    const asked = { credentials: fetchCredentials(), askedAt: now };
    current = asked;
    asked.credentials.catch(() => {
      if (current === asked) current = undefined;
    });
  }
  return current.credentials;
}

async function fetchCredentials(): Promise<Credentials> {
  const known = pageStorage.getItem(savedIdentity);
  // The service forgets identities that have not been used for long.
  return (known && (await credentialsOf(known))) || credentialsOfNewGuest();
}

async function credentialsOfNewGuest(): Promise<Credentials> {
  const { identity, credentials } = await identify();
  pageStorage.setItem(savedIdentity, identity);
  return credentials;
}
