import type { AnyEvent } from 'app/api/models/any-event';
import type { Ticket } from 'app/api/models/ticket';
import { contactFor, pictureOf } from './ticket-event';

const venue = { title: 'The Blue Room', email: 'hello@blue-room.example' };
const publisher = { businessName: 'Night Garden', phone: '021 555 0100' };

it.each<{ event: AnyEvent; contact: object | null }>([
  { event: { phone: '021 555 0199', entity: venue, publisher }, contact: { phone: '021 555 0199' } },
  { event: { ownerType: 'ENTITY', entity: venue, publisher }, contact: venue },
  { event: { ownerType: 'PROMOTER', entity: venue, publisher }, contact: publisher },
  { event: { publisher }, contact: publisher },
  { event: { entity: { title: 'No telephone' }, publisher }, contact: null },
  { event: {}, contact: null },
])('contactFor $event returns $contact', ({ event, contact }) => {
  const found = contactFor(event);
  if (contact) expect(found).toMatchObject(contact);
  else expect(found).toBeNull();
});

it.each<{ ticket: Ticket; picture?: string }>([
  { ticket: { repeatEvent: { images: ['weekly'] }, event: { images: ['once'] } }, picture: 'weekly' },
  { ticket: { repeatEvent: { images: [] }, event: { images: ['once'] } }, picture: 'once' },
  { ticket: { event: null } },
])('pictureOf $ticket returns $picture', ({ ticket, picture }) => {
  expect(pictureOf(ticket)).toBe(picture);
});
