import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { updateClaimedOfferMutation } from 'app/api/documents/claimed-offers';
import { RecordStatus } from 'app/api/enums/app-enums';
import { isFailure } from 'app/api/error-type';
import type { ClaimedOffer } from 'app/api/models/offer';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { isUsedUp } from './claimed-offer';

/** Keeps the offers that the signed-in user has claimed: the store list `userOffers`. */
@Injectable({ providedIn: 'root' })
export class OffersService extends ApiService {
  private readonly store = inject(StoreService);
  private readonly logger = inject(LoggerService);

  /** Takes the used-up ones among these claims from the user, in the list and at the backend. */
  async deleteOldOffers(claims?: ClaimedOffer[] | null): Promise<void> {
    const answers = await Promise.all((claims ?? []).filter(isUsedUp).map((claim) => this.retire(claim)));
    const failure = answers.find(isFailure);
    if (failure) this.logger.error(failure, 'REMOVING OLD OFFERS');
  }

  private retire({ id, entityId }: ClaimedOffer) {
    this.store.removeFromList('userOffers', { id }, 'id', true);
    const input = { id, entityId, updatedAt: Date.now(), status: RecordStatus.INACTIVE };
    return this.ask(updateClaimedOfferMutation, { input }, 'updateClaimedOffer', 'user');
  }
}
