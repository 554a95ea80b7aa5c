/*
 * Builds demo records for tables that can be booked and for requests to book them. Two lists,
 * keyed by the title of a venue or an event, are turned into records of one model, with the owner
 * and the parent's id looked up by that title. A table's id ends in its position in its list,
 * counted from 1. The requests name tables by such ids as plain text, so reordering a list
 * silently points a request to another table.
 */
import { daysAgo } from '../shared/demo-dates.ts';
import { eventCalled, publisherWith, venueCalled } from '../shared/demo-lookups.ts';
import { ann } from '../users/demo-accounts.ts';

/** The smallest and the largest group for the table, and the part of the venue where the table is. */
type Table = [minPeople: number, maxPeople: number, area: string];

/**
 * The tables that users can book at venues. Bar Nocturne has none on purpose: it is the example of a venue that takes
 * bookings for specific tables, but hasn't added its tables yet.
 */
const venueTables: Record<string, Table[]> = {
  'The Blue Room': [
    [1, 2, 'At the bar'],
    [2, 4, 'By the piano'],
    [2, 4, 'On the velvet side'],
    [5, 10, 'The Map Room'],
  ],
  'The Paper Lantern': [
    [1, 3, 'At the counter'],
    [1, 3, 'At the window'],
  ],
};

/**
 * The fields of a table at an event. They are spread into the record under these same names, so a
 * field added here is stored without further code.
 */
interface EventTable {
  title: string;
  capacity: number;
  price: number;
  quantityAvailable: number;
  tablesBooked: number;
  includes?: { quantity: number; title: string; description?: string }[];
  disclaimer?: string;
}

/**
 * The name matches the field, so the entries below can use the shorthand. The drawing table leaves
 * out both optional fields, as an example of a table without them.
 */
const disclaimer = 'The table is yours until an hour after the start.';

const eventTables: Record<string, EventTable[]> = {
  'Disco for Beginners': [
    {
      title: 'Sofa by the dance floor',
      capacity: 6,
      price: 1800,
      quantityAvailable: 4,
      tablesBooked: 1,
      disclaimer,
      includes: [
        { quantity: 6, title: 'Entry', description: 'No queue, all night' },
        { quantity: 2, title: 'Bottles of your choice' },
      ],
    },
    {
      title: 'Balcony booth',
      capacity: 10,
      price: 3200,
      quantityAvailable: 2,
      tablesBooked: 2,
      disclaimer,
      includes: [
        { quantity: 10, title: 'Entry' },
        { quantity: 1, title: 'A bartender of your own' },
      ],
    },
  ],
  'Harbour Lights Festival': [
    {
      title: 'Picnic deck',
      capacity: 8,
      price: 2400,
      quantityAvailable: 12,
      tablesBooked: 5,
      disclaimer,
      includes: [
        { quantity: 8, title: 'Weekend tickets' },
        { quantity: 2, title: 'Baskets from Noodle Street', description: 'One with meat, one without' },
      ],
    },
  ],
  'Gin & Ink': [{ title: 'The drawing table', capacity: 4, price: 900, quantityAvailable: 2, tablesBooked: 1 }],
};

/**
 * Defaults for both kinds of tables, with 'na' for a parent that does not apply. They must be
 * spread first, so that the real entityId or eventId replaces its 'na'.
 */
const shared = {
  entityId: 'na',
  eventId: 'na',
  repeatEventId: 'na',
  status: 'ACTIVE',
  createdAt: daysAgo(300),
  updatedAt: daysAgo(300),
};

/**
 * Takes one title and list pair from Object.entries. The capacity is the largest group: 'By the
 * piano' with [2, 4] at index 1 becomes 'Table 2' with capacity 4 and tableNumber '2', which is
 * text.
 */
function tablesOfVenue([venueTitle, tables]: [string, Table[]]) {
  const { id: entityId, username, publisherId } = venueCalled(venueTitle);
  return tables.map(([minPeople, maxPeople, area], index) => ({
    ...shared,
    id: `table-${username}-${index + 1}`,
    title: `Table ${index + 1}`,
    tableNumber: `${index + 1}`,
    area,
    capacity: maxPeople,
    minPeople,
    maxPeople,
    parentType: 'ENTITY',
    entityId,
    owner: publisherWith(publisherId).cognitoUsername,
  }));
}

/**
 * The table's own fields come after the shared ones and before the computed ones, so an id or
 * eventId in the list could not win. For the disco, suffix 1 is the sofa and suffix 2 the balcony
 * booth.
 */
function tablesOfEvent([eventTitle, tables]: [string, EventTable[]]) {
  const { id: eventId, username, publisherId } = eventCalled(eventTitle);
  return tables.map((table, index) => ({
    ...shared,
    ...table,
    id: `table-${username}-${index + 1}`,
    parentType: 'EVENT',
    eventId,
    instructions: 'Ask for the host at the door.',
    owner: publisherWith(publisherId).cognitoUsername,
  }));
}

/**
 * Makes a request by Ann. The number gives both the id and the age: request 1 is two days old,
 * request 2 three days. The tableId is stored as given, without a check that the table exists.
 */
function request(number: number, tableId: string, eventTitle: string, status: string, message: string) {
  // Requests store their times as milliseconds, while the tables above keep the value of daysAgo
  // as it is.
  const createdAt = Date.parse(daysAgo(number + 1));
  const { id: eventId, publisherId } = eventCalled(eventTitle);
  return {
    id: `table-request-${number}`,
    userId: ann.id,
    eventId,
    tableId,
    status,
    paid: false,
    amountPaid: 0,
    message,
    owners: [publisherWith(publisherId).cognitoUsername, ann.cognitoUsername],
    createdAt,
    updatedAt: createdAt,
  };
}

/**
 * Both kinds of tables share one model and are told apart by parentType. The titles are looked up
 * while this module loads.
 */
export const records = {
  BookableTable: [
    ...Object.entries(venueTables).flatMap(tablesOfVenue),
    ...Object.entries(eventTables).flatMap(tablesOfEvent),
  ],
  TableBookingRequest: [
    request(1, 'table-disco-for-beginners-1', 'Disco for Beginners', 'ACTIVE', 'We are six and cannot dance.'),
    request(2, 'table-harbour-lights-festival-1', 'Harbour Lights Festival', 'PENDING', 'Close to the water, please.'),
  ],
};
