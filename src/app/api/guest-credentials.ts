import { pageStorage } from 'app/core/device/page-storage';
import { type Credentials, credentialsOf, identify } from './identity-pool';

const savedIdentity = 'guest-identity';
const lifetime = 50 * 60 * 1000;

let current: { credentials: Promise<Credentials>; askedAt: number } | undefined;

/**
 * Returns the credentials for requests that don't need a signed-in user. All such requests share them until they
 * expire. They are fetched without the sign-in client: loading its code would delay the first search for places.
 */
export function guestCredentials(): Promise<Credentials> {
  const now = Date.now();
  // If the phone's clock has been set back since the last request for credentials, their age is unknown: get new ones.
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
  // The service deletes guest identities that haven't been used for a long time. If the saved identity no longer
  // exists, create a new one.
  return (known && (await credentialsOf(known))) || credentialsOfNewGuest();
}

async function credentialsOfNewGuest(): Promise<Credentials> {
  const { identity, credentials } = await identify();
  pageStorage.setItem(savedIdentity, identity);
  return credentials;
}
