/*
 * Checks the data sent for a claim of free tickets: once in full for a single event and for a date
 * of a repeating one, then only the time text for a venue with a location. The full comparisons
 * share the fields in `common`, so a new field in the claim usually belongs there.
 */
import { claimContent } from './order-content';
import { noChoice } from './ticket-choice';

const user = { id: 'ann', firstName: 'Ann', lastName: null, email: 'ann@example.com', cognitoUsername: 'ann' };
const currency = { code: 'ZAR', symbol: 'R' };
/**
 * The gig has no `publisherId` of its own, so the expected "house" comes from this id.
 */
const publisher = { id: 'house', cognitoUsername: 'house', currency };
const gig = { id: 'gig', title: 'Gig', images: ['gig.jpg'], publisher };

/** The fields that all orders below have in common. */
const common = {
  env: 'DEV',
  variations: [{ id: 'seat', ...noChoice }],
  currency,
  userId: 'ann',
  userName: 'Ann',
  userEmail: 'ann@example.com',
  cognitoUsername: 'ann',
  publisherId: 'house',
  publisherCognito: 'house',
  eventName: 'Gig',
  eventImg: 'gig.jpg',
  zelkfluencerId: 'na',
  ticketActivasted: null,
  ttl: null,
  status: 'ACTIVE',
};

// `toEqual` ignores undefined properties, so the missing address of the gig needs no line in the
// expected object.
it("claimContent contains the event with its time and place, as shown in the buyer's e-mail", () => {
  const order = { variations: [{ id: 'seat', ...noChoice }], currency };
  // Has no zone, and the gig has no place, so the text says 8:00pm wherever the test runs.
  const start = new Date('2026-05-15T20:00:00');
  const dated = { dateTime: start.getTime(), startDate: start.toISOString(), endDate: '2026-05-15T23:30:00' };
  expect(claimContent(order, { ...gig, ...dated }, null, user)).toEqual({
    ...common,
    eventId: 'gig',
    repeatEventId: 'na',
    eventType: 'DEFAULT',
    eventStartTimestamp: start.getTime(),
    eventTimeString: '15th May 8:00pm - 11:30pm',
    entityTitle: null,
    entityImg: null,
    entityUrl: null,
    customEmailMessage: null,
  });

  // The username differs from the id by its accent, which shows that the link is built from the
  // username and is encoded.
  const entity = { id: 'cafe', title: 'Café', username: 'café', images: ['cafe.jpg'] };
  const config = { ticketConfig: { customEmailMessage: 'Bring a jumper' } };
  // Has no dates of its own: the timestamp and the text can only come from the occurrence passed
  // beside it.
  const weekly = { ...gig, type: 'REPEAT', entity, config } as const;
  expect(claimContent(order, weekly, { id: 'date', startDate: start.toISOString() }, user)).toEqual({
    ...common,
    eventId: 'na',
    repeatEventId: 'gig',
    eventType: 'REPEAT',
    eventStartTimestamp: start.getTime(),
    eventTimeString: 'Fri 15 May 2026 - 8:00 PM',
    entityTitle: 'Café',
    entityImg: 'cafe.jpg',
    entityUrl: 'https://zelk-trovane.example/places/place/caf%C3%A9',
    customEmailMessage: 'Bring a jumper',
  });
});

it.each([
  ['an event', null, '22nd May 8:00pm - 10:00pm'],
  ['a date of a repeating event', { startDate: '2026-05-24T13:00Z' }, 'Sun 24 May 2026 - 3:00 PM'],
])("claimContent gives the time of %s in the venue's time zone", (_, date, text) => {
  // The venue is at UTC+2, so 18:00Z becomes 8:00pm. In the second row the date passed in wins
  // over these: 13:00Z on the 24th becomes 3:00 PM.
  const dates = { startDate: '2026-05-22T18:00Z', endDate: '2026-05-22T20:00Z' };
  const event = { ...gig, ...dates, entity: { location: { lat: -33.92, lon: 18.42 } } };
  expect(claimContent({ variations: [] }, event, date, user).eventTimeString).toBe(text);
});
