import type { AnyEvent } from 'app/api/models/any-event';
import type { Entity } from 'app/api/models/entity';
import type { Publisher } from 'app/api/models/publisher';
import { promoterOf } from 'app/events/promoter-of';
import { takesMessages, waysOfContact } from 'app/shared/contact/ways-of-contact';

/**
 * The contact for questions about an event: its promoter or, if it has none, its venue. Null if there is no way to
 * contact them.
 */
export function whomToAsk(event: AnyEvent): Publisher | Entity | null {
  const organiser = promoterOf(event) ?? event.entity;
  const isReachable =
    organiser && (takesMessages(organiser) || Object.values(waysOfContact(organiser)).some((way) => way));
  return isReachable ? organiser : null;
}
