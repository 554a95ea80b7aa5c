/*
 * Checks profileCompletion by blanking fields of a complete profile. Five fields count equally, so
 * losing one gives 4/5 = 0.8 and losing two gives 3/5 = 0.6.
 */
import { profileCompletion } from './profile-completion';

const complete = {
  email: 'ann@example.com',
  dob: '1990-03-08',
  city: 'London',
  phone: '+27821234567',
  profilePicture: 'ann.jpg',
};

it.each([
  ['all fields', {}, 1],
  ['no birthday', { dob: null }, 0.8],
  ['a relay address', { email: 'x7k2@privaterelay.appleid.com' }, 0.8],
  ['neither photo nor city', { profilePicture: '', city: null }, 0.6],
  ['no fields', { email: null, dob: null, city: null, phone: null, profilePicture: null }, 0],
])('calculates the completion of a profile with %s', (_, changes, strength) => {
  expect(profileCompletion({ ...complete, ...changes })).toBe(strength);
});
