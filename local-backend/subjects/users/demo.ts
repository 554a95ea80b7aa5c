const password = 'zelk-demo';
const joined = Date.parse('2024-05-04T10:00:00Z');

const ann = {
  id: '0a11ce00-0000-4000-8000-000000000001',
  username: 'ann',
  attributes: { email: 'ann@example.com', phone_number: '+27821110001' },
};
const ben = {
  id: '0a11ce00-0000-4000-8000-000000000002',
  username: 'ben',
  attributes: { email: 'ben@example.com', phone_number: '+27821110002' },
};
/** Has an account, but has not been through the first steps yet. */
const cleo = {
  id: '0a11ce00-0000-4000-8000-000000000003',
  username: 'cleo',
  attributes: { email: 'cleo@example.com', phone_number: '+27821110003' },
};

function userRecord({ id, username, attributes }: typeof ann, details: object) {
  return {
    id,
    cognitoUsername: username,
    role: 'USER',
    status: 'ACTIVE',
    blocked: false,
    email: attributes.email,
    phone: attributes.phone_number,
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

export const accounts = [ann, ben, cleo].map((account) => ({ ...account, password, confirmed: true }));

export const records = {
  User: [
    userRecord(ann, {
      firstName: 'Ann',
      lastName: 'Maree',
      username: 'ann-maree',
      dob: '1994-03-12',
      gender: 'f',
      city: 'Cape Town',
      bio: 'Always looking for the next good table.',
      profilePicture: 'portrait ann.jpg',
      categories: ['Restaurants', 'Drinks', 'Coffee'],
      social: { instagram: 'ann.maree' },
      allowNotifications: true,
      allowLocation: true,
      allowCalendar: true,
      placesAddedToListCount: 4,
      points: 120,
    }),
    userRecord(ben, {
      firstName: 'Ben',
      lastName: 'Okafor',
      username: 'ben-okafor',
      dob: '1989-11-30',
      gender: 'm',
      city: 'Johannesburg',
      profilePicture: 'portrait ben.jpg',
      categories: ['Nightlife'],
      blocked: true,
    }),
  ],
};
