/*
 * Checks which record `contactFor` picks for questions about an event, and which picture
 * `pictureOf` picks for a ticket. Both tests are tables whose rows hold the input and the expected
 * result.
 */
import type { AnyEvent } from 'app/api/models/any-event';
import type { Ticket } from 'app/api/models/ticket';
import { contactFor, pictureOf } from './ticket-event';

/**
 * The venue has only an email address and the promoter only a phone number, so the result shows
 * which of them was picked.
 */
const venue = { title: 'The Blue Room', email: 'hello@blue-room.example' };
const publisher = { businessName: 'Night Garden', phone: '021 555 0100' };

// A venue without contacts gives null although the promoter has a phone number: the record is
// picked first and its contacts are checked afterwards.
it.each<{ name: string; event: AnyEvent; contact: object | null }>([
  {
    name: 'the event if it has a phone number',
    event: { phone: '021 555 0199', entity: venue, publisher },
    contact: { phone: '021 555 0199' },
  },
  { name: "the event's venue", event: { ownerType: 'ENTITY', entity: venue, publisher }, contact: venue },
  { name: "the event's promoter", event: { ownerType: 'PROMOTER', entity: venue, publisher }, contact: publisher },
  { name: 'the promoter if there is no venue', event: { publisher }, contact: publisher },
  { name: 'null if the venue has no contacts', event: { entity: { title: 'No telephone' }, publisher }, contact: null },
  { name: 'null without a venue and a promoter', event: {}, contact: null },
])('contactFor returns $name', ({ event, contact }) => {
  const found = contactFor(event);
  // Compares only the fields named in the row, so an event can be recognized by its phone number
  // alone.
  if (contact) expect(found).toMatchObject(contact);
  else expect(found).toBeNull();
});

// An empty `images` list has no first element, so the picture of `event` is used.
it.each<{ name: string; ticket: Ticket; picture?: string }>([
  {
    name: 'the picture of a repeated event',
    ticket: { repeatEvent: { images: ['weekly'] }, event: { images: ['once'] } },
    picture: 'weekly',
  },
  {
    name: 'the picture of the event otherwise',
    ticket: { repeatEvent: { images: [] }, event: { images: ['once'] } },
    picture: 'once',
  },
  { name: 'undefined if the event was deleted', ticket: { event: null } },
])('pictureOf returns $name', ({ ticket, picture }) => {
  expect(pictureOf(ticket)).toBe(picture);
});
