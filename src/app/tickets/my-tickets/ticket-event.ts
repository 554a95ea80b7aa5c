import { ItemType, RecordStatus } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Entity } from 'app/api/models/entity';
import type { Publisher } from 'app/api/models/publisher';
import type { Ticket } from 'app/api/models/ticket';
import { waysOfContact } from 'app/shared/contact/ways-of-contact';

/** What the ticket is for; null when that is gone. */
export const eventOf = ({ event, repeatEvent }: Ticket): AnyEvent | null => repeatEvent ?? event ?? null;

/** The event was called off: nobody stands at the door. */
export const isCancelled = (ticket: Ticket) => eventOf(ticket)?.status === RecordStatus.DELETED;

export function pictureOf({ event, repeatEvent }: Ticket): string | undefined {
  return repeatEvent?.images?.[0] ?? event?.images?.[0];
}

/** Who answers questions about an event; null when nobody can be reached. */
export function contactFor(event: AnyEvent): AnyEvent | Entity | Publisher | null {
  const { phone, whatsappNumber, ownerType, entity, publisher } = event;
  const isVenues = ownerType !== ItemType.PROMOTER && entity;
  const contact = phone || whatsappNumber ? event : isVenues ? entity : publisher;
  return contact && Object.values(waysOfContact(contact)).some(Boolean) ? contact : null;
}
