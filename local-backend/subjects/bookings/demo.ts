/*
 * Builds the demo bookings: Ann's own in various states, and those of other guests that fill one
 * restaurant for eight days. `booking` derives a record from a guest, a venue's title and a start
 * time; `annBooks` adds Ann's contact details. Dates are relative to the day of loading, mostly
 * counted from the next Friday, and are in Cape Town time.
 */
import dayjs from 'dayjs';
import advancedFormat from 'dayjs/plugin/advancedFormat.js';
import { clockIn, daysUntil, inDays as dateInDays } from '../shared/demo-dates.ts';
import { publisherWith, venueCalled } from '../shared/demo-lookups.ts';
import { ann, type DemoUser } from '../users/demo-accounts.ts';
import { people } from '../users/demo-people.ts';

// Needed for `Do` in `dateString`, which gives the day as 1st or 22nd.
dayjs.extend(advancedFormat);

interface Guest {
  id: string;
  cognitoUsername: string;
  fullName: string;
}

interface Details {
  people: number;
  /** ACTIVE is confirmed, PENDING awaits the venue's answer, INACTIVE was declined. */
  status?: 'ACTIVE' | 'PENDING' | 'INACTIVE';
  /**
   * Setting a table also marks the booking as confirmed; see `booking`.
   */
  tableId?: string;
  notes?: string;
  venueNotes?: string;
  bookingType?: string;
  /** Replaces the id of the venue by one that doesn't exist, as if the venue had been deleted. */
  entityId?: string;
}

/** Returns a date in the time zone of Cape Town, where all venues below are. */
const inDays = (days: number, hour: number) => clockIn('Cape Town', dateInDays(days, hour));

/**
 * Numbers the bookings in the order in which they are built. `fullHouse` comes first with 8 × 5 ×
 * 2 = 80 bookings, so Ann's first one is `booking-81`. A change to the number of earlier bookings
 * shifts all later ids.
 */
let count = 0;

/**
 * `details` comes last and so replaces defaults such as the status. With a replaced `entityId`,
 * the title and the publisher still come from the real venue. The four forms of the date are all
 * made from `start`, so they can't disagree.
 */
function booking(guest: Guest, venueTitle: string, start: dayjs.Dayjs, details: Details) {
  const venue = venueCalled(venueTitle);
  const made = Date.now() - 2 * 24 * 3600 * 1000;
  return {
    id: `booking-${++count}`,
    userId: guest.id,
    userName: guest.fullName,
    entityId: venue.id,
    entityTitle: venue.title,
    publisher: venue.publisherId,
    dateTime: start.format(),
    dateTimestamp: start.valueOf(),
    dateString: start.format('dddd Do MMMM YYYY'),
    timeString: start.format('h:mm a'),
    durationInMinutes: 120,
    status: 'ACTIVE',
    ...(details.tableId ? { confirmed: true } : { tableId: 'na' }),
    owners: [guest.cognitoUsername, publisherWith(venue.publisherId).cognitoUsername],
    createdAt: made,
    updatedAt: made,
    ...details,
  };
}

/**
 * The other guests' bookings have no contact fields.
 */
function annBooks(venueTitle: string, start: dayjs.Dayjs, details: Details) {
  const { email: userEmail, phone: userPhone }: DemoUser = ann;
  return { ...booking(ann, venueTitle, start, details), userEmail, userPhone };
}

/**
 * Ann's bookings add this to their own number of days. If Friday is in 2 days, `friday + 8` is day
 * 10, a Saturday.
 */
const friday = daysUntil(5);

/** Bookings for both tables of The Paper Lantern, on every day from today to this day next week. */
const fullHouse = Array.from({ length: 8 }, (_, day) =>
  [13, 15, 17, 19, 21].flatMap((hour) =>
    ['table-the-paper-lantern-1', 'table-the-paper-lantern-2'].map((tableId, index) => {
      // Walks through `people` without gaps: day 0 uses the numbers 13 to 22, day 1 goes on with
      // 23 to 32, and day 7 ends at 92. The remainder starts again at the beginning of the list
      // when it runs out, so the two tables have different guests at the same hour.
      const { firstName, lastName, ...guest } = people[(day * 10 + hour + index) % people.length];
      const fullName = `${firstName} ${lastName}`;
      return booking({ ...guest, fullName }, 'The Paper Lantern', inDays(day, hour), { people: 2, tableId });
    }),
  ),
).flat();

/** Ann's confirmed bookings, besides those in `records`. `days` counts from the next Friday. */
const confirmed: [days: number, hour: number, venueTitle: string, details: Details][] = [
  [1, 19, 'Casa Lumen', { people: 5, notes: 'One of us eats nothing that had a mother. Two high chairs, please.' }],
  [2, 10.5, 'Sunday Almost', { people: 2 }],
  [6, 20, 'The Second Verse', { people: 9, notes: 'No ballads before ten. We have agreed on this.' }],
  [9, 13, 'The Orchard Table', { people: 6, notes: 'Under the pear tree, if it doesn’t rain.' }],
  [15, 18.5, 'The Last Ferry', { people: 2, entityId: 'venue-that-has-closed' }],
  [20, 19.5, 'Tin Roof Sessions', { people: 3 }],
  [28, 21, 'Foxglove', { people: 4 }],
  [34, 12.5, 'Mr Pelican', { people: 1, notes: 'Just me and the newspaper.' }],
  [36, 9, 'Wildflour', { people: 2 }],
  [43, 20, 'The Lamplighter', { people: 2, notes: 'We come straight from the play, a little late perhaps.' }],
  [50, 19, 'Saffron Row', { people: 7 }],
  [56, 17.25, 'The Long Terrace', { people: 4, notes: 'For the sunset. Which side is that?' }],
];

/**
 * Bookings with negative days are in the past, for the history. Those from `confirmed` keep the
 * default status ACTIVE, and their days count from Friday: with Friday in 2 days, Casa Lumen is on
 * day 3.
 */
export const records = {
  Bookings: [
    annBooks('Skyline Nine', inDays(friday, 17.5), { people: 4, notes: 'Near the edge, if you can.' }),
    annBooks('The Blue Room', inDays(friday, 20.5), { people: 4, tableId: 'table-the-blue-room-2' }),
    annBooks('Salt & Ember', inDays(friday + 8, 19), {
      people: 6,
      status: 'PENDING',
      notes: 'It is my father’s birthday. He pretends not to like candles.',
    }),
    annBooks('Bar Nocturne', inDays(friday + 12, 18), { people: 2, status: 'PENDING', bookingType: 'Tasting' }),
    // The venue never answered this booking request, and its date has passed.
    annBooks('The Late Edition', inDays(-1, 20), { people: 2, status: 'PENDING' }),
    annBooks('Otter & Thistle', inDays(friday + 22, 20), {
      people: 8,
      status: 'INACTIVE',
      venueNotes: 'Our largest table seats six. Would two tables side by side do?',
    }),
    ...confirmed.map(([days, hour, title, details]) => annBooks(title, inDays(friday + days, hour), details)),
    annBooks('Casa Lumen', inDays(-12, 19.5), { people: 3 }),
    annBooks('Pearl Diver', inDays(-40, 13), { people: 2 }),
    ...fullHouse,
  ],
};
