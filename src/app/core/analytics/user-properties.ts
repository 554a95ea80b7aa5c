import type { User } from 'app/api/models/user';

/** Returns the properties of a user that are sent to the analytics services. */
export function userProperties(user: User) {
  const { dob, firstName, lastName, email, cognitoUsername: username, gender } = user;
  return {
    dob,
    ageOfRegister: dob ? ageOn(new Date(), dob) : null,
    name: `${firstName ?? ''} ${lastName ?? ''}`.trim(),
    lastName,
    firstName,
    email,
    username,
    gender: gender ? genderName(gender) : null,
    source: username ? signInSource(username) : null,
  };
}

/** Whole years since a date of birth, "YYYY-MM-DD". */
export function ageOn(today: Date, dob: string): number {
  const [year, month, day] = dob.split('-').map(Number);
  const birthdayToCome = today.getMonth() + 1 < month || (today.getMonth() + 1 === month && today.getDate() < day);
  return today.getFullYear() - year - (birthdayToCome ? 1 : 0);
}

const genders: Record<string, string> = { m: 'Male', f: 'Female', nb: 'Non-Binary', t: 'Trans' };

export function genderName(code: string): string {
  return genders[code.toLowerCase()] ?? 'Not Specified';
}

/**
 * Returns how a user signs in: "google", "facebook", "apple" or "email". With the first three, the provider's name is
 * part of the username.
 */
export function signInSource(username: string): string {
  const name = username.toLowerCase();
  if (name.includes('facebook')) return 'facebook';
  if (name.includes('google')) return 'google';
  return name.includes('signinwithapple') ? 'apple' : 'email';
}
