/*
 * Fetches a new user's name, picture and date of birth from the provider they signed in with, and
 * brings the answers into one shape. `providerProfile` recognises the provider by a part of the
 * username. Google and Facebook are asked over the network through `read`; for Apple, the
 * attributes of the identity are enough.
 */
import type { Identity } from 'app/api/session';
import { environment } from 'environments/environment';
import type { SocialProfile } from './sign-up-data';

type Profile = Omit<SocialProfile, 'email' | 'phone'>;

interface FacebookProfile {
  first_name?: string;
  last_name?: string;
  /** The date of birth, as "MM/DD/YYYY". */
  birthday?: string;
  picture?: { data?: { url?: string } };
}

interface GoogleProfile {
  names?: { givenName?: string; familyName?: string }[];
  photos?: { url?: string }[];
}

/**
 * Loads the user's profile from the sign-in provider; null if the user signed in without a provider. Throws if the
 * request fails.
 */
export async function providerProfile({ username, attributes }: Identity): Promise<SocialProfile | null> {
  // `zoneinfo` carries the provider's access token here, not a time zone.
  const { zoneinfo: token = '', given_name, family_name, email } = attributes;
  if (username.includes('Google')) return getGoogleProfileData(token);
  if (username.includes('Facebook')) return getFacebookProfileData(token);
  if (!username.includes('SignInWithApple')) return null;
  return { firstName: given_name, lastName: family_name, email, profilePicture: null, gender: null, dob: null };
}

async function getFacebookProfileData(token: string): Promise<Profile> {
  const fields = 'id,picture.type(large),first_name,last_name,gender,birthday';
  const query = new URLSearchParams({ fields, access_token: token });
  const { first_name, last_name, picture, birthday } = await read<FacebookProfile>(
    `${environment.profiles.facebook}?${query}`,
  );
  // "04/23/1990" becomes "1990-04-23". A birthday without all three parts, such as "04/23", leaves
  // `year` undefined and gives null rather than half a date.
  const [month, day, year] = birthday?.split('/') ?? [];
  return {
    firstName: first_name,
    lastName: last_name,
    profilePicture: picture?.data?.url ?? null,
    gender: null,
    dob: year ? `${year}-${month}-${day}` : null,
  };
}

async function getGoogleProfileData(token: string): Promise<Profile> {
  const query = new URLSearchParams({ personFields: 'names,photos,birthdays,genders' });
  const { names, photos } = await read<GoogleProfile>(`${environment.profiles.google}?${query}`, {
    'content-type': 'application/json',
    authorization: `Bearer ${token}`,
  });
  return {
    firstName: names?.[0]?.givenName ?? null,
    lastName: names?.[0]?.familyName ?? null,
    profilePicture: photos?.[0]?.url ?? null,
    gender: null,
    dob: null,
  };
}

async function read<T>(address: string, headers?: Record<string, string>): Promise<T> {
  const response = await fetch(address, { headers });
  // `fetch` resolves on statuses such as 401 or 500 too, so they have to be turned into errors
  // here. The message names just the host, since Facebook's address contains the access token.
  if (!response.ok) throw new Error(`${response.status} from ${new URL(address).host}`);
  return (await response.json()) as T;
}
