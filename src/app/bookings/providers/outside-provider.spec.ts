/*
 * Checks the address built for each kind of provider, and the cases that must give null. `pageAt`
 * wraps a provider and a venue id in a minimal venue, so that each row of the table needs only
 * these two values and the result.
 */
import type { BookingProvider } from 'app/api/models/booking-config';
import { environment } from 'environments/environment';
import { providerAddress } from './outside-provider';

const { openTable, resDiary, resDiaryWidget, sevenRooms, resy, tock, dineplan } = environment.bookingProviders;
const visit = { people: 4, date: '2026-12-25', time: '20:00' };
/**
 * The "&" and "+" have a meaning in a query, so they show whether the details are encoded.
 */
const ann = { firstName: 'Ann & Ben', lastName: 'Smit', email: 'ann+1@example.com' };

/**
 * The cast lets the table hold plain strings as providers.
 */
const pageAt = (bookingProvider: string, bookingProviderUsername: string | null) =>
  providerAddress(
    { config: { bookingConfig: { bookingProvider: bookingProvider as BookingProvider, bookingProviderUsername } } },
    visit,
    ann,
  );

// For ResDiary, a slash in the id selects the widget's address, and the slash itself stays
// unencoded. The last four rows give null for different reasons: the address isn't http or https,
// "otter" isn't a whole address, the id is missing, or the provider has no entry.
it.each([
  ['OPENTABLE', '12&3', `${openTable}/restref/client/?rid=12%263&partysize=4&datetime=2026-12-25T20%3A00&lang=en-GB`],
  ['RESDIARY', 'Otter', `${resDiary}/restaurant/Otter/Book/Customer?covers=4&bookingDateTime=2026-12-25T20:00`],
  [
    'RESDIARY',
    'Otter & Co/7',
    `${resDiaryWidget}/widget/Standard/Otter%20%26%20Co/7?partysize=4&date=2026-12-25&time=20:00`,
  ],
  [
    'SEVENROOMS',
    'otter',
    `${sevenRooms}/reservations/otter?defaultTime=20:00&defaultPartySize=4&defaultDate=2026-12-25`,
  ],
  [
    'RESY',
    '7',
    `${resy}/?src=${environment.resyPartner}&ref=${environment.resyPartner}&venueId=7#/venues/7/?date=2026-12-25&seats=4`,
  ],
  ['TOCK', 'otter', `${tock}/otter/widget/search?date=2026-12-25&size=4&time=20%3A00%3A00`],
  ['DINEPLAN', 'otter', `${dineplan}/widget/v2/frame/otter?date=2026-12-25`],
  ['OBEE', 'https://book.example.com/otter?a=1&b=2', 'https://book.example.com/otter?a=1&b=2'],
  ['TABLEAGENT', 'javascript:alert(1)', null],
  ['NOWBOOKIT', 'otter', null],
  ['OPENTABLE', null, null],
  ['WEB_URL', 'https://example.com', null],
])('links %s, where the venue has the id %s, to %s', (provider, id, address) => {
  expect(pageAt(provider, id)).toBe(address);
});

it("fills in the user's details at Design My Night, and encodes special characters", () => {
  // `searchParams` decodes the values, so the comparison below is with the plain text.
  const { origin, pathname, searchParams } = new URL(pageAt('DESIGNMYNIGHT', '42')!);
  expect(origin + pathname).toBe(`${environment.partnerBookings}/book`);
  expect(Object.fromEntries(searchParams)).toEqual({
    venue_id: '42',
    num_people: '4',
    date: '2026-12-25',
    time: '20:00',
    duration: '120',
    notes: '',
    locale: 'en-GB',
    source: 'partner',
    email: 'ann+1@example.com',
    first_name: 'Ann & Ben',
    last_name: 'Smit',
    phone: '',
  });
});
