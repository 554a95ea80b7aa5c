import type { Event, RepeatEvent } from 'app/api/models/event';
import type { LoyaltyCard } from 'app/api/models/loyalty-card';
import type { Subscriber } from 'app/api/models/subscriber';
import type { Update } from 'app/api/models/update';
import type { VenueOrPromoter } from 'app/core/utils/helpers/venue-or-promoter';

/** A follow with all that its page shows. */
export interface DashboardSubscriber extends Subscriber {
  hasReviewed: boolean;
  /** The user's card with the business behind a venue. */
  loyaltyData: LoyaltyCard | null;
  /** The news, the latest first. */
  updates: Update[];
  /** Events of the next weeks, without those that the user goes to. */
  events: Event[];
  repeatEvents: RepeatEvent[];
}

/** A follow always has either a promoter or a venue. */
export const followedBy = ({ publisher, entity }: DashboardSubscriber): VenueOrPromoter => publisher ?? entity!;

/** The name under which the news of a venue or a promoter stands. */
export const newsOf = ({ entity, publisher }: Subscriber) =>
  publisher ? `promoter-${publisher.id}` : `entity-${entity?.id}`;

declare module 'app/core/store/slots' {
  interface ObjectSlots {
    [follow: `follow-${string}`]: DashboardSubscriber;
  }
}
