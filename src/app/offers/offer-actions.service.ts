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

/** The offers to choose from: a list, or those of a type that the venue has. */
type Choice = { offers: PagedList<SpecialOffer> } | { type: string };

/** Opens offers, wherever they are shown, and claims what the user wants. */
@Injectable({ providedIn: 'root' })
export class OfferActionsService {
  private readonly claims = inject(ClaimOfferService);
  private readonly feedback = inject(FeedbackService);
  private readonly signInFirst = inject(SignInFirstService);
  private readonly store = inject(StoreService);

  async openOffer(listed: SpecialOffer, venue: Entity): Promise<void> {
    await this.open({ offer: withOwners(listed, venue) }, venue);
  }

  /** For links, which name an offer only by its id. */
  async openOfferById(offerId: string, venue?: Entity): Promise<void> {
    await this.open({ offerId }, venue);
  }

  /** The user picks one of them, which then opens. */
  async openOffersList(choice: Choice, venue: Entity): Promise<void> {
    const picked = await this.feedback.openModal('offers-list-modal', { entityId: venue.id, ...choice });
    if (picked) await this.openOffer(picked, venue);
  }

  /** A guest who wants the offer signs in first, and finds it open again. */
  private async open(offer: { offer: SpecialOffer } | { offerId: string }, venue?: Entity): Promise<void> {
    const seen = signal<SpecialOffer | null>(null);
    const answer = await this.feedback.openModal('offer', { ...offer, seen, colourTheme: venueTheme(venue) });
    if (answer !== 'CLAIM_REWARD') return;
    const wayBack = venue && wayBackTo(venue, 'offer', { offerId: seen()!.id! });
    if (!this.store.isGuest()) await this.claims.addSpecialOfferToUser(seen()!);
    else if (await this.signInFirst.ask(undefined, wayBack)) await this.open(offer, venue);
  }
}

/** The offer with what the screen that shows it knows of its venue and its business. */
function withOwners(offer: SpecialOffer, venue: Entity): SpecialOffer {
  const { publisher } = venue;
  return {
    ...offer,
    entity: venue.id === offer.entityId ? { ...venue, ...offer.entity } : offer.entity,
    publisher: publisher?.id === offer.publisherId ? { ...publisher, ...offer.publisher } : offer.publisher,
  };
}
