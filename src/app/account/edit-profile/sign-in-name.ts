import type { Identity } from 'app/api/session';
import { isRelayAddress } from 'app/auth/contact-patterns';

/**
 * The phone number, e-mail address or provider that the user signs in with. Editing the profile doesn't change how the
 * user signs in.
 */
export function signInName({ username, attributes }: Identity, field: 'email' | 'phone'): string | undefined {
  const provider = /(Google|Facebook|Apple)_/.exec(username)?.[1];
  const phone = attributes.phone_number;
  const email = attributes.email && isRelayAddress(attributes.email) ? undefined : attributes.email;
  return provider ?? (field === 'phone' ? (phone ?? email) : (email ?? phone));
}
