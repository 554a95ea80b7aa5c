/*
 * Assembles the demo sign-in accounts and the stored user records, two separate sets linked by
 * user id. An account comes from a `DemoUser` plus the shared password; a record comes from the
 * same `DemoUser` through `userRecord`, with overrides per person. The sets differ on purpose:
 * Cleo and Eve have an account but no record, and most of `people` have a record but no account
 * here.
 */
import { daysAgo } from '../shared/demo-dates.ts';
import { ann, annsPhones, ben, cleo, dan, dina, dora, mila, noa, type DemoUser } from './demo-accounts.ts';
import { people, personCalled } from './demo-people.ts';

const password = 'zelk-demo';

const named = [ann, ben, cleo, dora, dan, dina, mila, noa].map(({ id, cognitoUsername, email, phone }) => ({
  id,
  username: cognitoUsername,
  password,
  confirmed: true,
  attributes: { email, phone_number: phone },
}));

/**
 * Eve signs in with her email address as user name, has no phone number and is the only
 * unconfirmed account.
 */
const eve = 'eve@example.com';

export const accounts = [
  ...named,
  {
    id: '0a11ce00-0000-4000-8000-000000000006',
    username: eve,
    password,
    confirmed: false,
    attributes: { email: eve },
  },
];

/**
 * `details` is spread last and replaces whole values: nested objects aren't merged, so Dora's
 * `emailSettings` lists all five switches. The name is split at spaces and only two parts are
 * kept. Noa's empty name would give an empty user name, hence her overrides.
 */
function userRecord({ id, cognitoUsername, fullName, email, phone }: DemoUser, details: object) {
  const [firstName, lastName] = fullName.split(' ');
  const joined = Date.parse('2024-05-04T10:00:00Z');
  return {
    id,
    cognitoUsername,
    username: fullName.toLowerCase().replace(' ', '-'),
    firstName,
    lastName,
    email,
    phone,
    profilePicture: `portrait ${cognitoUsername}.jpg`,
    role: 'USER',
    status: 'ACTIVE',
    blocked: false,
    emailSettings: { transactions: true, offers: true, loyaltyCard: true, eventInvites: true, marketing: true },
    allowPersonalisation: true,
    isInfluencer: 'false',
    termsSigned: true,
    inMailingList: false,
    pushTokens: [],
    linkedCards: [],
    invitedUsers: [],
    points: 0,
    createdAt: joined,
    updatedAt: joined,
    ...details,
  };
}

/**
 * Cards expire two years ahead, so they never go stale. Month index 7 is August, so `expMonth` is
 * 8; a start in 2025 gives `expYear` 2027.
 */
function linkedCard(scheme: string, lastNumbers: string, linkedDaysAgo: number) {
  const expiry = new Date(new Date().getFullYear() + 2, 7, 31);
  return {
    id: `card-${scheme}-${lastNumbers}`,
    scheme,
    type: scheme,
    firstNumbers: scheme === 'visa' ? '444400' : '555500',
    lastNumbers,
    expMonth: expiry.getMonth() + 1,
    expYear: expiry.getFullYear(),
    expDate: expiry.toISOString(),
    countryCode: 'ZAF',
    created: daysAgo(linkedDaysAgo),
    updated: daysAgo(linkedDaysAgo),
    live: false,
  };
}

/**
 * Mila is also in `people`, so her entry there is merged over her account data instead of being
 * added twice. Her public user name and picture come from `people`, her email and phone from the
 * account.
 */
export const records = {
  User: [
    userRecord(ann, {
      dob: '1994-03-12',
      gender: 'f',
      city: 'Cape Town',
      bio: 'Always looking for the next good table.',
      categories: ['Restaurants', 'Drinks', 'Coffee'],
      social: { instagram: 'ann.maree' },
      allowNotifications: true,
      allowLocation: true,
      allowCalendar: true,
      inMailingList: true,
      placesAddedToListCount: 14,
      points: 120,
      pushTokens: annsPhones,
      stripeCustomerId: 'cus_ann',
      // The second card was linked so recently that it is still pending.
      linkedCards: [linkedCard('visa', '4242', 210), linkedCard('mastercard', '5100', 1)],
      invitedUsers: ['Thandi Mokoena', 'Luca Ferreira'].map((name) => personCalled(name).id),
    }),
    userRecord(ben, {
      dob: '1989-11-30',
      gender: 'm',
      city: 'Johannesburg',
      categories: ['Nightlife'],
      blocked: true,
    }),
    userRecord(dora, {
      city: 'Cape Town',
      points: 85,
      termsSigned: false,
      emailSettings: { transactions: true, offers: false, loyaltyCard: true, eventInvites: false, marketing: false },
    }),
    userRecord(dina, { city: 'Cape Town', categories: ['Coffee', 'Outdoors'], points: 40 }),
    userRecord(noa, {
      username: noa.cognitoUsername,
      firstName: null,
      lastName: null,
      profilePicture: null,
      emailSettings: null,
      inMailingList: true,
    }),
    { id: dan.id, status: 'DELETED', updatedAt: Date.parse(daysAgo(3)) },
    ...people.map((person) => (person.id === mila.id ? userRecord(mila, person) : person)),
  ],
};
