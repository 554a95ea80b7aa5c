import type { Event, RepeatEvent } from 'app/api/models/event';
import type { LoyaltyCard } from 'app/api/models/loyalty-card';
import type { Subscriber } from 'app/api/models/subscriber';
import type { Update } from 'app/api/models/update';
import type { VenueOrPromoter } from 'app/core/utils/helpers/venue-or-promoter';

/** The user's follow of a venue or promoter, with all the data that its page shows. */
export interface DashboardSubscriber extends Subscriber {
  hasReviewed: boolean;
  /**
   * The user's loyalty card with the venue's business. Null if there is none or it failed to load, and for promoters.
   */
  loyaltyData: LoyaltyCard | null;
  /** News of the venue or promoter, newest first. */
  updates: Update[];
  /** Current events and those of the next 60 days, except the ones that the user attends. */
  events: Event[];
  repeatEvents: RepeatEvent[];
}

/** The followed venue or promoter: a follow always has one of them. */
export const followedBy = ({ publisher, entity }: DashboardSubscriber): VenueOrPromoter => publisher ?? entity!;

/** The id under which the backend lists the news of a followed venue or promoter: `"entity-42"`. */
export const newsOf = ({ entity, publisher }: Subscriber) =>
  publisher ? `promoter-${publisher.id}` : `entity-${entity?.id}`;

declare module 'app/core/store/slots' {
  interface ObjectSlots {
    [follow: `follow-${string}`]: DashboardSubscriber;
  }
}
