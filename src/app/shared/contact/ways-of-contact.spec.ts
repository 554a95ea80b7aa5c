/*
 * Checks which contact details a record yields and whether it takes chat messages. The cases cover
 * the fallback from the record to its venue and then to its publisher.
 */
import { type ContactParent, takesMessages, waysOfContact } from './ways-of-contact';

/**
 * Has all three values, unlike those of the other records, so a result shows its origin: the
 * event's phone "2" is the venue's, while its website can only come from here.
 */
const publisher = {
  cognitoUsername: 'night-garden',
  email: 'office@bar.example',
  phone: '3',
  websiteUrl: 'bar.example',
};

// The case with the app's address passes only if its domain equals
// `environment.operatorMailDomain`.
it.each<{ what: string; parent: ContactParent; ways: (string | undefined)[] }>([
  {
    what: 'a venue',
    parent: { email: 'hi@bar.example', phone: '1', publisher },
    ways: ['hi@bar.example', '1', 'bar.example'],
  },
  {
    what: 'an event at a venue',
    parent: { entity: { email: 'door@bar.example', phone: '2' }, publisher },
    ways: ['door@bar.example', '2', 'bar.example'],
  },
  {
    what: "a venue with the app's e-mail address",
    parent: { email: 'team@zelk-trovane.example', phone: '1' },
    ways: [undefined, '1', undefined],
  },
  { what: 'a record without contacts', parent: {}, ways: [undefined, undefined, undefined] },
])('finds the contacts of $what', ({ parent, ways }) => {
  const { email, phone, websiteUrl } = waysOfContact(parent);
  expect([email, phone, websiteUrl]).toEqual(ways);
});

// The promoter has a role, so its own `owner` serves as the account. The event fails because
// `canMessage` is read from the record itself, not from its `entity`.
it.each<{ who: string; parent: object; can: boolean }>([
  { who: 'a venue', parent: { canMessage: true, publisher }, can: true },
  { who: 'a venue whose business is unknown', parent: { canMessage: true }, can: false },
  { who: 'a promoter', parent: { canMessage: true, role: 'PROMOTER', owner: 'harbour' }, can: true },
  { who: 'an event', parent: { entity: { canMessage: true }, publisher }, can: false },
])('$who takes messages: $can', ({ parent, can }) => {
  expect(takesMessages(parent)).toBe(can);
});
