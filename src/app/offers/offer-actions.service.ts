import { Injectable, inject } from '@angular/core';
import type { Entity } from 'app/api/models/entity';
import type { SpecialOffer } from 'app/api/models/offer';
import type { PagedList } from 'app/api/models/paged-list';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import type { ColourTheme } from 'app/shared/colour-theme';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import { ClaimService } from './claim.service';
import { isClaimable } from './is-claimable';
import { withOwners } from './whose-offer';

/** The offers to choose from: a list, or those of a type that the venue has. */
type Choice = { offers: PagedList<SpecialOffer> } | { type: string };

/** Opens offers, wherever they are shown, and claims what the user wants. */
@Injectable({ providedIn: 'root' })
export class OfferActionsService {
  private readonly claims = inject(ClaimService);
  private readonly feedback = inject(FeedbackService);
  private readonly signInFirst = inject(SignInFirstService);
  private readonly store = inject(StoreService);

  async openOffer(listed: SpecialOffer, venue?: Entity | null, colourTheme?: ColourTheme | null): Promise<void> {
    const offer = withOwners(listed, venue, venue?.publisher);
    const answer = await this.feedback.openModal('offer', { offer, viewOnly: !isClaimable(offer), colourTheme });
    if (answer === 'CLAIM_REWARD') await this.claim(offer, () => this.openOffer(offer, venue, colourTheme));
  }

  /** As a link names it. */
  async openOfferById(offerId: string, colourTheme?: ColourTheme | null): Promise<void> {
    const answer = await this.feedback.openModal('offer', { offerId, colourTheme });
    if (answer === 'CLAIM_REWARD') await this.claim(offerId, () => this.openOfferById(offerId, colourTheme));
  }

  /** The user picks one of them, which then opens. */
  async openOffersList(choice: Choice, venue: Entity, colourTheme?: ColourTheme | null): Promise<void> {
    const properties = { entityId: venue.id, ...choice };
    const picked = await this.feedback.openModal<SpecialOffer>('offers-list-modal', properties);
    if (picked) await this.openOffer(picked, venue, colourTheme);
  }

  /** A guest signs in first, and finds the offer open again. */
  private async claim(offer: SpecialOffer | string, openAgain: () => Promise<void>): Promise<void> {
    if (!this.store.isGuest()) await this.claims.addSpecialOfferToUser(offer);
    else if (await this.signInFirst.ask()) await openAgain();
  }
}
