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

/** In milliseconds, once the card is read. */
const longestWaitForVenues = 2000;

/** Claims rewards as they are now, whatever has changed since the user looked. */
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

  /** Tells whether the reward is the user's now, and they may be led to it. Else they know why not. */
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
    // It may have got other venues since the user looked.
    const isGone = !reward || (wasNowhere && (await this.offers.isNowhere(reward)));
    if (!card || isGone) return this.refuse(translate('OFFERS.gone'));
    const missing = whatIsMissing(card, reward, serverNow());
    if (missing) {
      return this.refuse(missing, translate(canPay(card, reward) ? 'OFFERS.goneTitle' : 'LOYALTY.notEnoughPoints'));
    }
    if (whatIsWorse(seen, reward).length) return this.changedOffers.compare(seen, reward);
    if (left.aborted) return 'NOT_SENT';
    const isClaimed = await this.payments.pay(card, reward);
    // The card is on view again by then, with the points that it had.
    if (left.aborted) this.events.publish('points:received');
    return isClaimed ? 'CLAIMED' : 'REFUSED';
  }

  private refuse(reason: string, header?: string): 'REFUSED' {
    void this.feedback.showToast(reason, { duration: 3000, header });
    return 'REFUSED';
  }
}

/** Repeats a read whose answer gets lost, as long as the user waits for it. */
function readWhileWaiting<T>(read: () => Promise<T | ErrorType>, left: AbortSignal): Promise<T | ErrorType> {
  return tryThreeTimes(
    async () => (left.aborted ? ErrorType.NETWORK : read()),
    (answer) => answer !== ErrorType.NETWORK || left.aborted,
  );
}
