import type { User } from 'app/api/models/user';
import { isRelayAddress } from 'app/auth/contact-patterns';
import { COUNTRY_CODES, type CountryCode, defaultCountry } from 'app/auth/country-codes/country-codes';
import { splitPhoneNumber } from 'app/auth/country-codes/phone-number';

const plainFields = ['firstName', 'lastName', 'bio', 'summary', 'email', 'dob', 'gender'] as const;
type PlainField = (typeof plainFields)[number];

/** What the fields of the editor hold. */
export interface ProfileForm extends Record<PlainField | 'instagram' | 'phone', string> {
  /** The country of the phone number, which stands without its dial code. */
  country: CountryCode;
}

/** What the editor shows of a record. */
export function formOf(user: User): ProfileForm {
  const texts = Object.fromEntries(plainFields.map((field) => [field, user[field] ?? '']));
  const phone = splitPhoneNumber(user.phone ?? '');
  return {
    ...(texts as Record<PlainField, string>),
    email: user.email && !isRelayAddress(user.email) ? user.email : '',
    // Older records keep the birthday with a time of day.
    dob: user.dob?.slice(0, 10) ?? '',
    instagram: user.social?.instagram ?? '',
    phone: phone?.national ?? user.phone ?? '',
    country: phone?.country ?? defaultCountry,
  };
}

/** The record with what the user has typed since. A name that is known by now can't be changed any more. */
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

/** Without what reads as in the record, where it may change on another phone. A number goes with its country. */
export function realEdits({ phone, country, ...others }: Partial<ProfileForm>, user: User): Partial<ProfileForm> {
  const shown = formOf(user);
  const changed = Object.entries(others).filter(([field, text]) => text !== shown[field as keyof typeof others]);
  const isNewNumber = country && (phone !== shown.phone || country !== shown.country);
  return { ...Object.fromEntries(changed), ...(isNewNumber && { phone, country }) };
}

/** The changed fields, as the record keeps them. A new phone number still has to be joined to its dial code. */
export function recordChanges(form: ProfileForm, user: User): Partial<User> {
  const shown = formOf(user);
  const changed = plainFields.filter((field) => form[field].trim() !== shown[field].trim());
  const changes: Partial<User> = Object.fromEntries(changed.map((field) => [field, form[field].trim() || null]));
  const instagram = handleOf(form.instagram);
  if (instagram !== withoutSign(shown.instagram)) changes.social = { ...user.social, instagram: instagram || null };
  return changes;
}

/** A phone number can be changed, but not removed, and a country alone is no number. */
export function hasNewNumber({ phone, country }: ProfileForm, user: User): boolean {
  const shown = formOf(user);
  return !!phone.trim() && (phone.trim() !== shown.phone || country !== shown.country);
}

/** The name in a social network; many people paste the address of their profile. */
export function handleOf(typed: string): string {
  const [, name] = profileAddress.exec(typed.trim()) ?? [];
  return withoutSign(name ?? typed);
}

/** With a scheme, or a site before the first slash. The name ends where a query or a further part begins. */
const profileAddress = /^(?:https?:\/\/[^/?#]*|(?:[\w-]+\.)+[a-z]+(?=\/))\/*([^/?#]*)/i;

/** Records keep a handle without the "@" that screens put before it. */
const withoutSign = (handle: string) => handle.trim().replace('@', '');
