import type { Entity } from 'app/api/models/entity';
import type { Event, RepeatEvent } from 'app/api/models/event';
import type { Publisher } from 'app/api/models/publisher';
import { type Contacts, hasPublicContact } from './public-contact';

/** A venue or a promoter, or what belongs to one: an event, a ticket, an offer. */
export type ContactParent = (Entity | Publisher | Event | RepeatEvent) & {
  entity?: Entity | null;
  publisher?: Publisher | null;
};

/** The record's own contacts, else its venue's, else its publisher's. */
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

/** Venues and promoters take messages if their account is known; an event, a ticket or an offer has no such setting. */
export function takesMessages(parent: ContactParent): boolean {
  const { canMessage, role, cognitoUsername, owner, publisher } = parent as ContactParent & Publisher;
  return !!canMessage && !!(role ? (cognitoUsername ?? owner) : publisher?.cognitoUsername);
}
