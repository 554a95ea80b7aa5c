import { profileCompletion } from './profile-completion';

const complete = {
  email: 'ann@example.com',
  dob: '1990-03-08',
  city: 'London',
  phone: '+27821234567',
  profilePicture: 'ann.jpg',
};

it.each([
  ['nothing missing', {}, 1],
  ['no birthday', { dob: null }, 0.8],
  ['the address of a relay', { email: 'x7k2@privaterelay.appleid.com' }, 0.8],
  ['a photo that was removed', { profilePicture: '', city: null }, 0.6],
  ['nothing there', { email: null, dob: null, city: null, phone: null, profilePicture: null }, 0],
])('with %s', (_, changes, strength) => {
  expect(profileCompletion({ ...complete, ...changes })).toBe(strength);
});
