import type { User } from 'app/api/models/user';
import type { Identity } from 'app/api/session';
import { getFacebookProfileData, getGoogleProfileData } from '../provider-profiles';
import type { SocialProfile } from '../sign-up-data';

/** What the provider tells of a user who has come through one. Fails when it doesn't answer. */
export async function providerProfile({ username, attributes }: Identity): Promise<SocialProfile | null> {
  const { zoneinfo: token = '', given_name, family_name, email } = attributes;
  if (username.includes('Google')) return getGoogleProfileData(token);
  if (username.includes('Facebook')) return getFacebookProfileData(token);
  if (!username.includes('SignInWithApple')) return null;
  return { firstName: given_name, lastName: family_name, email, profilePicture: null, gender: null, dob: null };
}

/** All that is known of a new user. What stands in a record already holds over the rest. */
export async function newProfile(identity: Identity, record: User | null): Promise<SocialProfile> {
  const known = Object.entries(record ?? {}).filter(([, value]) => value);
  return {
    ...(await providerProfile(identity)),
    email: identity.attributes.email ?? null,
    ...Object.fromEntries(known),
  };
}
