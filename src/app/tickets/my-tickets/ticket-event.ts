import { ItemType, RecordStatus } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Entity } from 'app/api/models/entity';
import type { Publisher } from 'app/api/models/publisher';
import type { Ticket } from 'app/api/models/ticket';
import { waysOfContact } from 'app/shared/contact/ways-of-contact';

/** The event that the ticket is for; null if it has been deleted. */
export const eventOf = ({ event, repeatEvent }: Ticket): AnyEvent | null => repeatEvent ?? event ?? null;

/** Whether the ticket's event has been cancelled. */
export const isCancelled = (ticket: Ticket) => eventOf(ticket)?.status === RecordStatus.DELETED;

export function pictureOf({ event, repeatEvent }: Ticket): string | undefined {
  return repeatEvent?.images?.[0] ?? event?.images?.[0];
}

/**
 * The record with the contact details for questions about an event: the event itself, its venue or its promoter. Null
 * if that record has no contact details.
 */
export function contactFor(event: AnyEvent): AnyEvent | Entity | Publisher | null {
  const { phone, whatsappNumber, ownerType, entity, publisher } = event;
  const isVenues = ownerType !== ItemType.PROMOTER && entity;
  const contact = phone || whatsappNumber ? event : isVenues ? entity : publisher;
  return contact && Object.values(waysOfContact(contact)).some(Boolean) ? contact : null;
}
