import type { User } from 'app/api/models/user';
import type { Identity } from 'app/api/session';
import { providerProfile } from 'app/auth/provider-profiles';
import type { SocialProfile } from 'app/auth/sign-up-data';

/** The user's profile from the sign-in provider. If the user already has a record, its values take precedence. */
export async function newProfile(identity: Identity, record: User | null): Promise<SocialProfile> {
  const known = Object.entries(record ?? {}).filter(([, value]) => value);
  return {
    ...(await providerProfile(identity)),
    email: identity.attributes.email ?? null,
    ...Object.fromEntries(known),
  };
}
