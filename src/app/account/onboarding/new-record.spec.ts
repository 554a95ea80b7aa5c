/*
 * Tests which source wins for each field of a user's record. The first table creates records for
 * new users from the account, the provider's profile and the answers, and compares only the fields
 * that matter to the case. The last test completes an existing record and compares the whole
 * result, so one change too many would fail it.
 */
import type { User } from 'app/api/models/user';
import type { SignUpData } from 'app/auth/sign-up-data';
import { completedRecord, newRecord } from './new-record';

/**
 * The spaces in the phone number are intended: the tests expect them to be gone, as "+27821".
 */
const identity = {
  username: 'cleo',
  attributes: { sub: '7', email: 'cleo@account.example', phone_number: '+27 82 1' },
};
const noSurroundings = { city: null, pushToken: null };

/**
 * Each case names only the data it adds to a user without profile or answers.
 */
const recordOf = (data: Partial<SignUpData>) =>
  newRecord({ identity, profile: null, answers: {}, ...data }, noSurroundings);

it.each<[string, Partial<SignUpData>, Partial<User>]>([
  [
    'the account if nothing else is known',
    {},
    { id: '7', cognitoUsername: 'cleo', firstName: null, email: 'cleo@account.example', phone: '+27821', dob: null },
  ],
  [
    'the provider’s profile',
    { profile: { firstName: 'Cleo', email: 'cleo@provider.example', phone: '+44 1', profilePicture: 'face.jpg' } },
    { firstName: 'Cleo', email: 'cleo@account.example', phone: '+441', profilePicture: 'face.jpg' },
  ],
  [
    'the user’s answers first of all',
    {
      profile: { firstName: 'Cleo', dob: '1990-01-01' },
      answers: { firstName: 'Clio', email: 'clio@typed.example', phone: '+1 2', dob: null },
    },
    { firstName: 'Clio', email: 'clio@typed.example', phone: '+12', dob: null },
  ],
  ['an answer against the mailing list', { answers: { inMailingList: false } }, { inMailingList: null }],
])('a new user’s record is created from %s', (_, data, expected) => {
  expect(recordOf(data)).toMatchObject(expected);
});

it('completing a record adds the answers and the missing fields, and changes nothing else', () => {
  const stored: User = {
    id: '7',
    cognitoUsername: 'cleo',
    role: 'STAFF',
    firstName: 'Cleopatra',
    email: 'old@example.com',
    points: 120,
    emailSettings: { marketing: false },
    allowPersonalisation: false,
    inMailingList: true,
    termsSigned: false,
    pushTokens: [{ token: 'a' }],
    createdAt: 1,
    updatedAt: 1,
  };
  // The stored true for the mailing list survives the answer false, because newRecord turns false
  // into null and completedRecord skips null.
  const answers = { termsSigned: true, inMailingList: false, gender: 'f' };
  const record = newRecord(
    { identity, profile: { firstName: 'Cleo', lastName: 'Arends' }, answers },
    { city: 'Paarl', pushToken: { token: 'new' } },
  );
  // The 120 points, the stored first name and the old e-mail address are absent here, since the
  // record has them already and no answer replaces them.
  expect(completedRecord(stored, record, answers)).toEqual({
    lastName: 'Arends',
    phone: '+27821',
    city: 'Paarl',
    gender: 'f',
    termsSigned: true,
  });
});
