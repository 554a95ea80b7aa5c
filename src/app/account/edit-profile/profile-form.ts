import type { User } from 'app/api/models/user';
import { isRelayAddress } from 'app/auth/contact-patterns';
import { type CountryCode, defaultCountry } from 'app/auth/country-codes/country-codes';
import { splitPhoneNumber } from 'app/auth/country-codes/phone-number';

const plainFields = ['firstName', 'lastName', 'bio', 'summary', 'email', 'dob', 'gender'] as const;
type PlainField = (typeof plainFields)[number];

/** What the fields of the editor hold. */
export interface ProfileForm extends Record<PlainField | 'instagram' | 'phone', string> {
  /** Of the phone number, which stands without its dial code. */
  country: CountryCode;
}

/** What the editor shows of a record. */
export function formOf(user: User): ProfileForm {
  const texts = Object.fromEntries(plainFields.map((field) => [field, user[field] ?? '']));
  const phone = splitPhoneNumber(user.phone ?? '');
  return {
    ...(texts as Record<PlainField, string>),
    email: user.email && !isRelayAddress(user.email) ? user.email : '',
    // Older ones came with a time of day.
    dob: user.dob?.slice(0, 10) ?? '',
    instagram: user.social?.instagram ?? '',
    phone: phone?.national ?? user.phone ?? '',
    country: phone?.country ?? defaultCountry,
  };
}

/** What the record takes of the form. A new phone number is still to be put together. */
export function recordChanges(form: ProfileForm, user: User): Partial<User> {
  const shown = formOf(user);
  const changed = plainFields.filter((field) => form[field].trim() !== shown[field].trim());
  const changes: Partial<User> = Object.fromEntries(changed.map((field) => [field, form[field].trim() || null]));
  const instagram = handleOf(form.instagram);
  if (instagram !== handleOf(shown.instagram)) changes.social = { ...user.social, instagram: instagram || null };
  return changes;
}

/** A number can be changed, but not removed, and a country alone is none. */
export function hasNewNumber({ phone, country }: ProfileForm, user: User): boolean {
  const shown = formOf(user);
  return !!phone.trim() && (phone.trim() !== shown.phone || country !== shown.country);
}

/** An Instagram handle as it is kept: where it is read, the "@" stands before it. */
const handleOf = (typed: string) => typed.trim().replace('@', '');
