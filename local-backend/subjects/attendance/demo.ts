/*
 * Builds the events that the demo user Ann attends, in the states that the app has to show:
 * active, pending, inactive, with tables, documents or push subscriptions. `goesTo` looks up an
 * event by its title and derives the record from it, so each title must exist in the demo events.
 */
import { clockIn, daysUntil, firstDateOfPutOff, inDays } from '../shared/demo-dates.ts';
import { subscribe } from '../push/subscriptions.ts';
import { eventCalled, publisherWith } from '../shared/demo-lookups.ts';
import { ann, annsPhones } from '../users/demo-accounts.ts';

const threeDaysAgo = Date.now() - 3 * 24 * 3600 * 1000;

/**
 * Without `date`, the event is a single one and the id is user#event. With `date`, it is one
 * occurrence of a repeat event, and the day becomes part of the id, so that several occurrences
 * can coexist. `details` overrides everything else, including `eventDate`, as The Sourdough Clinic
 * shows.
 */
function goesTo(title: string, details: object = {}, date?: Date) {
  const event = eventCalled(title);
  const shared = {
    userId: ann.id,
    userName: ann.fullName,
    type: event.type,
    title,
    status: 'ACTIVE',
    tablesBooked: [],
    subscriptionActive: false,
    subscriptionArns: [],
    pushSubscriptions: [],
    owners: [ann.cognitoUsername, publisherWith(event.publisherId).cognitoUsername],
    createdAt: threeDaysAgo,
    updatedAt: threeDaysAgo,
    ...details,
  };
  if (!date) {
    const eventDate = 'dateTime' in event ? event.dateTime : undefined;
    const ids = { eventId: event.id, repeatEventId: 'na', repeatEventOccurenceId: 'na' };
    return { id: `${ann.id}#${event.id}`, eventDate, ...ids, ...shared };
  }
  // The day is taken in the event's city, since it can be another date elsewhere.
  const day = clockIn(event.city, date).format('YYYY-MM-DD');
  const ids = { eventId: 'na', repeatEventId: event.id, repeatEventOccurenceId: 'na' };
  return { id: `${ann.id}#${day}-${event.id}`, eventDate: date.getTime(), ...ids, ...shared };
}

/** Twelve occurrences of a repeat event that Ann attends, so that her events don't fit on one page. */
const pianoHours = Array.from({ length: 12 }, (_, index) => goesTo('Piano Hour', {}, inDays(8 + 2 * index, 18)));

/**
 * The id given to `subscribe` must equal the id that `goesTo` builds. `|| 7` moves an occurrence
 * to next week if its weekday is today.
 */
export const records = {
  UserEvent: [
    goesTo('Piano After Dark', {
      subscriptionActive: true,
      pushSubscriptions: subscribe(`${ann.id}#${eventCalled('Piano After Dark').id}`, annsPhones.slice(0, 1)),
    }),
    goesTo('Punchlines', { subscriptionActive: true }),
    goesTo('Sunrise on the Ridge'),
    goesTo('Disco for Beginners', { tablesBooked: ['table-request-1'] }),
    goesTo('Harbour Lights Festival', { tablesBooked: ['table-request-2'] }),
    goesTo('Blue Mondays', {}, inDays(daysUntil(1) || 7, 20)),
    goesTo('The Secret Dinner', {
      status: 'PENDING',
      documents: [{ title: 'Your invitation', type: 'letter', url: 'https://otter-thistle.example/invitation' }],
    }),
    goesTo('The Listening Room', { status: 'PENDING' }, inDays(daysUntil(3) || 7, 21)),
    goesTo('The Cancelled Picnic'),
    goesTo('Karaoke for Colleagues', { status: 'INACTIVE' }),
    goesTo('Winter Jazz Night'),
    goesTo('The Sourdough Clinic', { eventDate: firstDateOfPutOff }),
    ...pianoHours,
  ],
};
