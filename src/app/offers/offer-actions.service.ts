import { Injectable, inject, signal } from '@angular/core';
import type { Entity } from 'app/api/models/entity';
import type { SpecialOffer } from 'app/api/models/offer';
import type { PagedList } from 'app/api/models/paged-list';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { wayBackTo } from 'app/shared/page/way-back';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import { venueTheme } from 'app/shared/venue-theme';
import { ClaimOfferService } from './claim-offer.service';

/** The offers to choose from: a list, or all offers of one type at the venue. */
type Choice = { offers: PagedList<SpecialOffer> } | { type: string };

/** Opens offers from any screen, and claims those that the user wants. */
@Injectable({ providedIn: 'root' })
export class OfferActionsService {
  private readonly claims = inject(ClaimOfferService);
  private readonly feedback = inject(FeedbackService);
  private readonly signInFirst = inject(SignInFirstService);
  private readonly store = inject(StoreService);

  async openOffer(listed: SpecialOffer, venue: Entity): Promise<void> {
    await this.open({ offer: withOwners(listed, venue) }, venue);
  }

  /** Opens the offer that a link leads to. The link contains only the offer's id. */
  async openOfferById(offerId: string, venue?: Entity): Promise<void> {
    await this.open({ offerId }, venue);
  }

  /** Opens a list of offers, then the offer that the user picks. */
  async openOffersList(choice: Choice, venue: Entity): Promise<void> {
    const picked = await this.feedback.openModal('offers-list-modal', { entityId: venue.id, ...choice });
    if (picked) await this.openOffer(picked, venue);
  }

  /**
   * Opens an offer, and claims it if the user wants it. A guest has to sign in first, and then sees the offer again.
   */
  private async open(offer: { offer: SpecialOffer } | { offerId: string }, venue?: Entity): Promise<void> {
    const seen = signal<SpecialOffer | null>(null);
    const answer = await this.feedback.openModal('offer', { ...offer, seen, colourTheme: venueTheme(venue) });
    if (answer !== 'CLAIM_REWARD') return;
    const wayBack = venue && wayBackTo(venue, 'offer', { offerId: seen()!.id! });
    if (!this.store.isGuest()) await this.claims.addSpecialOfferToUser(seen()!);
    else if (await this.signInFirst.ask(undefined, wayBack)) await this.open(offer, venue);
  }
}

/**
 * Adds the details of the venue and the business to an offer, if the offer belongs to the given venue or its business.
 */
function withOwners(offer: SpecialOffer, venue: Entity): SpecialOffer {
  const { publisher } = venue;
  return {
    ...offer,
    entity: venue.id === offer.entityId ? { ...venue, ...offer.entity } : offer.entity,
    publisher: publisher?.id === offer.publisherId ? { ...publisher, ...offer.publisher } : offer.publisher,
  };
}
