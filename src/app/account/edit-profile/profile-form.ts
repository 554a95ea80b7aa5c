import type { User } from 'app/api/models/user';
import { isRelayAddress } from 'app/auth/contact-patterns';
import { COUNTRY_CODES, type CountryCode, defaultCountry } from 'app/auth/country-codes/country-codes';
import { splitPhoneNumber } from 'app/auth/country-codes/phone-number';

const plainFields = ['firstName', 'lastName', 'bio', 'summary', 'email', 'dob', 'gender'] as const;
type PlainField = (typeof plainFields)[number];

/** The contents of the editor's fields. */
export interface ProfileForm extends Record<PlainField | 'instagram' | 'phone', string> {
  /** The country of the phone number. `phone` doesn't include its dial code. */
  country: CountryCode;
}

/** The contents of the editor's fields for a record. */
export function formOf(user: User): ProfileForm {
  const texts = Object.fromEntries(plainFields.map((field) => [field, user[field] ?? '']));
  const phone = splitPhoneNumber(user.phone ?? '');
  return {
    ...(texts as Record<PlainField, string>),
    email: user.email && !isRelayAddress(user.email) ? user.email : '',
    // Older records contain a time of day after the birthday.
    dob: user.dob?.slice(0, 10) ?? '',
    instagram: user.social?.instagram ?? '',
    phone: phone?.national ?? user.phone ?? '',
    country: phone?.country ?? defaultCountry,
  };
}

/** The contents of the fields with the user's edits. A name that is in the record can't be changed any more. */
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
 * Drops edits that equal the record, so that later changes on another device are shown. The phone number and its
 * country are kept or dropped together.
 */
export function realEdits({ phone, country, ...others }: Partial<ProfileForm>, user: User): Partial<ProfileForm> {
  const shown = formOf(user);
  const changed = Object.entries(others).filter(([field, text]) => text !== shown[field as keyof typeof others]);
  const isNewNumber = country && (phone !== shown.phone || country !== shown.country);
  return { ...Object.fromEntries(changed), ...(isNewNumber && { phone, country }) };
}

/**
 * The changed fields, in the record's format. A new phone number is left out: its dial code still has to be added.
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
 * Whether there is a new phone number to save. A number can be changed, but not removed, and a country alone isn't
 * one.
 */
export function hasNewNumber({ phone, country }: ProfileForm, user: User): boolean {
  const shown = formOf(user);
  return !!phone.trim() && (phone.trim() !== shown.phone || country !== shown.country);
}

/**
 * The user's name in a social network. Many users paste the address of their profile: "instagram.com/ann" becomes
 * "ann".
 */
export function handleOf(typed: string): string {
  const [, name] = profileAddress.exec(typed.trim()) ?? [];
  return withoutSign(name ?? typed);
}

/**
 * A profile's address, with "https://" or with a domain before the first slash. The name ends at the next "/", "?" or
 * "#".
 */
const profileAddress = /^(?:https?:\/\/[^/?#]*|(?:[\w-]+\.)+[a-z]+(?=\/))\/*([^/?#]*)/i;

/** Removes the "@". Screens show it, but records don't contain it. */
const withoutSign = (handle: string) => handle.trim().replace('@', '');
