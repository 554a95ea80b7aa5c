/*
 * Checks the name shown below the phone and e-mail fields for users who have one contact, both
 * contacts, a relay address or a provider account.
 */
import { environment } from 'environments/environment';
import { signInName } from './sign-in-name';

const phone_number = '+27821110001';
const email = 'ann@example.com';
/**
 * Built from the configured relay domain, so that signInName treats it as a relay address and
 * falls back to the phone number below both fields.
 */
const relay = `x7@${environment.apple.relayDomain}`;

it.each([
  ['a phone number', phone_number, { phone_number }, phone_number, phone_number],
  ['an e-mail address', email, { email }, email, email],
  ['both', 'ann', { phone_number, email }, phone_number, email],
  ['a phone number and a relay address', 'ann', { phone_number, email: relay }, phone_number, phone_number],
  ['Google', 'Google_117', { email }, 'Google', 'Google'],
  ['Apple', 'SignInWithApple_117', { email }, 'Apple', 'Apple'],
])(
  'shows the sign-in name below both fields after signing in with %s',
  (_, username, attributes, belowPhone, belowEmail) => {
    const identity = { username, attributes: { sub: '7', ...attributes } };
    expect([signInName(identity, 'phone'), signInName(identity, 'email')]).toEqual([belowPhone, belowEmail]);
  },
);
