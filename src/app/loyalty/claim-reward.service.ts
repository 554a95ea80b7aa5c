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

/** In milliseconds, after the card has loaded. */
const longestWaitForVenues = 2000;

/** Claims rewards of a loyalty card, after checking what has changed since the user opened them. */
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

  /** Claims the reward that the user has `seen`. Resolves to whether the user now has it and can be taken to it. */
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
    // The reward may have other venues than when the user opened it.
    const isGone = !reward || (wasNowhere && (await this.offers.isNowhere(reward)));
    if (!card || isGone) return this.refuse(translate('OFFERS.gone'));
    const missing = whatIsMissing(card, reward, serverNow());
    if (missing) {
      return this.refuse(missing, translate(canPay(card, reward) ? 'OFFERS.goneTitle' : 'LOYALTY.notEnoughPoints'));
    }
    if (whatIsWorse(seen, reward).length) return this.changedOffers.compare(seen, reward);
    if (left.aborted) return 'NOT_SENT';
    const isClaimed = await this.payments.pay(card, reward);
    // The overlay has closed by then, and the card still shows its old points: reload it.
    if (left.aborted) this.events.publish('points:received');
    return isClaimed ? 'CLAIMED' : 'REFUSED';
  }

  private refuse(reason: string, header?: string): 'REFUSED' {
    void this.feedback.showToast(reason, { duration: 3000, header });
    return 'REFUSED';
  }
}

/** Reads up to three times if the response is lost, but only while the user is waiting. */
function readWhileWaiting<T>(read: () => Promise<T | ErrorType>, left: AbortSignal): Promise<T | ErrorType> {
  return tryThreeTimes(
    async () => (left.aborted ? ErrorType.NETWORK : read()),
    (answer) => answer !== ErrorType.NETWORK || left.aborted,
  );
}
