import { Injectable, inject } from '@angular/core';
import { ErrorType, isFailure } from 'app/api/error-type';
import type { SpecialOffer } from 'app/api/models/offer';
import { tryThreeTimes, waitFor } from 'app/api/retries';
import { serverNow } from 'app/core/clock';
import { EventBusService } from 'app/core/event-bus.service';
import { translate } from 'app/core/language/texts';
import { NetworkService } from 'app/core/network/network.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { ChangedOfferService } from 'app/offers/changed/changed-offer.service';
import { whatIsWorse } from 'app/offers/changed/what-is-worse';
import { type ClaimOutcome, ClaimProgressService } from 'app/offers/claim-progress.service';
import { OffersService } from 'app/offers/offers.service';
import { canPay, whatIsMissing } from './card-page/card-rewards';
import { LoyaltyService } from './loyalty.service';
import { RewardPaymentsService } from './reward-payments.service';

/**
 * In milliseconds. The longest wait for the check whether a reward's venues still exist. After that, the claim
 * continues without the result.
 */
const longestWaitForVenues = 2000;

/** Claims the rewards of a loyalty card. First checks whether a reward has changed since the user opened it. */
@Injectable({ providedIn: 'root' })
export class ClaimRewardService {
  private readonly changedOffers = inject(ChangedOfferService);
  private readonly claiming = inject(ClaimProgressService);
  private readonly events = inject(EventBusService);
  private readonly feedback = inject(FeedbackService);
  private readonly loyalty = inject(LoyaltyService);
  private readonly network = inject(NetworkService);
  private readonly offers = inject(OffersService);
  private readonly payments = inject(RewardPaymentsService);

  /**
   * Claims a reward. `seen` is the reward as the user has seen it. Resolves to true if the reward was claimed and the
   * app can now show it in the list of claimed offers.
   */
  async redeemReward(cardId: string, seen: SpecialOffer): Promise<boolean> {
    if (!(await this.network.checkOnline())) return false;
    const message = translate('LOYALTY.claiming');
    return this.claiming.whileClaiming(message, seen, (seen, left) => this.claim(cardId, seen, left));
  }

  private async claim(cardId: string, seen: SpecialOffer, left: AbortSignal): Promise<ClaimOutcome> {
    const lookingForVenues = this.offers.isNowhere(seen);
    const card = await readWhileWaiting(() => this.loyalty.fetchLoyaltyCard(cardId), left);
    if (isFailure(card)) return this.claiming.showFailure(card);
    const isPaid = !!card && (await readWhileWaiting(() => this.payments.isPaid(card, seen), left));
    if (isFailure(isPaid)) return this.claiming.showFailure(isPaid);
    if (isPaid) return 'CLAIMED';

    const reward = card?.rewards?.items.find(({ id }) => id === seen.id);
    const wasNowhere = await Promise.race([lookingForVenues, waitFor(longestWaitForVenues).then(() => false)]);
    // If all venues of the opened reward were deleted, check the latest version of the reward: it may have other venues
    // by now.
    const isGone = !reward || (wasNowhere && (await this.offers.isNowhere(reward)));
    if (!card || isGone) return this.refuse(translate('OFFERS.gone'));
    const missing = whatIsMissing(card, reward, serverNow());
    if (missing) {
      return this.refuse(missing, translate(canPay(card, reward) ? 'OFFERS.goneTitle' : 'LOYALTY.notEnoughPoints'));
    }
    if (whatIsWorse(seen, reward).length) return this.changedOffers.compare(seen, reward);
    if (left.aborted) return 'NOT_SENT';
    const isClaimed = await this.payments.pay(card, reward);
    // If the loading overlay closed before the response arrived, the card's page still shows the old points: make the
    // page load the card again.
    if (left.aborted) this.events.publish('points:received');
    return isClaimed ? 'CLAIMED' : 'REFUSED';
  }

  private refuse(reason: string, header?: string): 'REFUSED' {
    void this.feedback.showToast(reason, { duration: 3000, header });
    return 'REFUSED';
  }
}

/** Runs `read` up to three times if the response is lost, but stops once the loading overlay has closed. */
function readWhileWaiting<T>(read: () => Promise<T | ErrorType>, left: AbortSignal): Promise<T | ErrorType> {
  return tryThreeTimes(
    async () => (left.aborted ? ErrorType.NETWORK : read()),
    (answer) => answer !== ErrorType.NETWORK || left.aborted,
  );
}
