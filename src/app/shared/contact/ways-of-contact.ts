import type { Entity } from 'app/api/models/entity';
import type { Event, RepeatEvent } from 'app/api/models/event';
import type { Publisher } from 'app/api/models/publisher';
import { type Contacts, hasPublicContact } from './public-contact';

/** A venue, a promoter, or a record that belongs to one: an event, a ticket or an offer. */
export type ContactParent = (Entity | Publisher | Event | RepeatEvent) & {
  entity?: Entity | null;
  publisher?: Publisher | null;
};

/**
 * Returns the record's email address, phone number and website. If the record lacks a value, the value of its venue
 * is returned, or else that of its publisher.
 */
export function waysOfContact(parent: Contacts & { entity?: Contacts | null; publisher?: Contacts | null }) {
  const first = (field: 'email' | 'phone' | 'websiteUrl') =>
    parent[field] || parent.entity?.[field] || parent.publisher?.[field] || undefined;
  const email = first('email');
  return {
    email: hasPublicContact({ email }) ? email : undefined,
    phone: first('phone'),
    websiteUrl: first('websiteUrl'),
  };
}

/**
 * Whether the user can send a chat message: only to a venue or promoter that allows messages and whose user account
 * is known. Always false for events, tickets and offers.
 */
export function takesMessages(parent: ContactParent): boolean {
  const { canMessage, role, cognitoUsername, owner, publisher } = parent as ContactParent & Publisher;
  return !!canMessage && !!(role ? (cognitoUsername ?? owner) : publisher?.cognitoUsername);
}
