import type { User } from 'app/api/models/user';
import { isRelayAddress } from 'app/auth/contact-patterns';
import { COUNTRY_CODES, type CountryCode, defaultCountry } from 'app/auth/country-codes/country-codes';
import { splitPhoneNumber } from 'app/auth/country-codes/phone-number';

const plainFields = ['firstName', 'lastName', 'bio', 'summary', 'email', 'dob', 'gender'] as const;
type PlainField = (typeof plainFields)[number];

/** The contents of the profile editor's fields. */
export interface ProfileForm extends Record<PlainField | 'instagram' | 'phone', string> {
  /** The country of the phone number. `phone` doesn't include its dial code. */
  country: CountryCode;
}

/** The contents of the profile editor's fields before the user edits them. */
export function formOf(user: User): ProfileForm {
  const texts = Object.fromEntries(plainFields.map((field) => [field, user[field] ?? '']));
  const phone = splitPhoneNumber(user.phone ?? '');
  return {
    ...(texts as Record<PlainField, string>),
    email: user.email && !isRelayAddress(user.email) ? user.email : '',
    // Older records contain a time of day after the date of birth.
    dob: user.dob?.slice(0, 10) ?? '',
    instagram: user.social?.instagram ?? '',
    phone: phone?.national ?? user.phone ?? '',
    country: phone?.country ?? defaultCountry,
  };
}

/**
 * The contents of the fields with the user's edits. A first or last name that the record already contains can't be
 * changed.
 */
export function editedForm(edits: Partial<ProfileForm>, user: User): ProfileForm {
  const shown = formOf(user);
  return {
    ...shown,
    ...edits,
    firstName: shown.firstName || (edits.firstName ?? ''),
    lastName: shown.lastName || (edits.lastName ?? ''),
    country: COUNTRY_CODES.find(({ code }) => code === edits.country?.code) ?? shown.country,
  };
}

/**
 * Drops edits that equal the record's values. Otherwise, the form would still show the old value after the record has
 * changed on another device.
 */
export function realEdits({ phone, country, ...others }: Partial<ProfileForm>, user: User): Partial<ProfileForm> {
  const shown = formOf(user);
  const changed = Object.entries(others).filter(([field, text]) => text !== shown[field as keyof typeof others]);
  // Keep or drop the phone number and its country together.
  const isNewNumber = country && (phone !== shown.phone || country !== shown.country);
  return { ...Object.fromEntries(changed), ...(isNewNumber && { phone, country }) };
}

/**
 * The changed fields, in the record's format. Doesn't include the phone number, because the editor first has to check
 * it and add its dial code.
 */
export function recordChanges(form: ProfileForm, user: User): Partial<User> {
  const shown = formOf(user);
  const changed = plainFields.filter((field) => form[field].trim() !== shown[field].trim());
  const changes: Partial<User> = Object.fromEntries(changed.map((field) => [field, form[field].trim() || null]));
  const instagram = handleOf(form.instagram);
  if (instagram !== withoutSign(shown.instagram)) changes.social = { ...user.social, instagram: instagram || null };
  return changes;
}

/**
 * Whether the user has entered a new phone number. False for an empty field, because a saved number can be changed, but
 * not removed.
 */
export function hasNewNumber({ phone, country }: ProfileForm, user: User): boolean {
  const shown = formOf(user);
  return !!phone.trim() && (phone.trim() !== shown.phone || country !== shown.country);
}

/**
 * Reads the user's Instagram name from the typed text. Many users paste the link to their profile: "instagram.com/ann"
 * becomes "ann".
 */
export function handleOf(typed: string): string {
  const [, name] = profileAddress.exec(typed.trim()) ?? [];
  return withoutSign(name ?? typed);
}

/** Finds the user name in the URL of a social-media profile, with or without "https://". */
const profileAddress = /^(?:https?:\/\/[^/?#]*|(?:[\w-]+\.)+[a-z]+(?=\/))\/*([^/?#]*)/i;

/** Removes the "@". Screens show it, but records don't contain it. */
const withoutSign = (handle: string) => handle.trim().replace('@', '');
