import type { Event, RepeatEvent } from 'app/api/models/event';
import type { LoyaltyCard } from 'app/api/models/loyalty-card';
import type { Subscriber } from 'app/api/models/subscriber';
import type { Update } from 'app/api/models/update';
import type { VenueOrPromoter } from 'app/core/utils/helpers/venue-or-promoter';

/** The record of a venue or promoter that the user follows, with all the data that its page shows. */
export interface DashboardSubscriber extends Subscriber {
  hasReviewed: boolean;
  /**
   * The user's loyalty card with the venue's business. Null if the user has none, if loading failed, or for a promoter.
   */
  loyaltyData: LoyaltyCard | null;
  /** The news posts of the venue or promoter, newest first. */
  updates: Update[];
  /** Events that are on now or begin in the next 60 days, except those that the user attends. */
  events: Event[];
  repeatEvents: RepeatEvent[];
}

/** Returns the venue or promoter that the user follows. */
export const followedBy = ({ publisher, entity }: DashboardSubscriber): VenueOrPromoter => publisher ?? entity!;

/** The id under which the backend lists the news posts of a followed venue or promoter: `"entity-42"`. */
export const newsOf = ({ entity, publisher }: Subscriber) =>
  publisher ? `promoter-${publisher.id}` : `entity-${entity?.id}`;

declare module 'app/core/store/slots' {
  interface ObjectSlots {
    [follow: `follow-${string}`]: DashboardSubscriber;
  }
}
