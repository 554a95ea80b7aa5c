import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { backendEnv } from 'app/api/backend-env';
import { listClaimedOffersByDateQuery } from 'app/api/documents/claimed-offers';
import { claimLoyaltyRewardQuery } from 'app/api/documents/loyalty-cards';
import { RecordStatus } from 'app/api/enums/app-enums';
import { type ErrorType, isFailure, orNull } from 'app/api/error-type';
import { readAnswer } from 'app/api/function-answer';
import type { LoyaltyCard } from 'app/api/models/loyalty-card';
import type { ClaimedOffer, SpecialOffer } from 'app/api/models/offer';
import type { User } from 'app/api/models/user';
import { retryUntilFound, waitFor } from 'app/api/retries';
import { serverTime } from 'app/api/server-clock';
import { UserCollectionsService } from 'app/auth/collections/user-collections.service';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { unsettled } from 'app/core/unsettled';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { UsageService } from 'app/core/utils/usage.service';
import { ownClaims } from 'app/offers/own-claims';
import { ownCards } from './own-cards';

/** What is known when a claim is sent, so that it can be found among the user's later. */
interface Payment {
  time: number;
  known: (string | undefined)[];
}

/** Claims of which nobody has told whether they were carried out, by card and reward. */
const unconfirmed = unsettled<Payment>('zelk-reward', { time: 0 });

const minute = 60_000;
/** Later, another claim of the same reward is meant as one more. */
const furtherTries = 60 * minute;
/** Names the notice that nobody could tell what became of a claim. */
const about = 'reward';
/** The search for a claim is short: the user can claim nothing else meanwhile. */
const longestSearch = 15_000;

/** Pays for rewards with the points of a loyalty card: once for each, whatever becomes of the answer. */
@Injectable({ providedIn: 'root' })
export class RewardPaymentsService extends ApiService {
  private readonly collections = inject(UserCollectionsService);
  private readonly usage = inject(UsageService);
  private readonly feedback = inject(FeedbackService);
  private readonly store = inject(StoreService);

  /** The claims that this phone has heard of since the start. */
  private readonly heardOf = new Set<string | undefined>();

  /** Tells whether the reward is now among the user's offers; they know why it isn't. */
  async pay(card: LoyaltyCard, reward: SpecialOffer): Promise<boolean> {
    const claim = await this.claim(card, reward);
    if (!claim) return false;
    this.collections.update(ownCards, { id: card.id, totalSpendablePoints: pointsLeft(card, reward) });
    this.addToOwnClaims(claim, card, reward);
    return true;
  }

  /** Whether the last try to pay was carried out after all, though nobody could tell. */
  async isPaid(card: LoyaltyCard, reward: SpecialOffer): Promise<boolean | ErrorType> {
    const payment = await unconfirmed.read(keyOf(card, reward));
    const isRecent = payment && serverTime() - payment.time < furtherTries;
    const claim = isRecent ? await this.readClaim(reward, payment) : null;
    if (isFailure(claim) || !claim) return claim ?? false;
    this.addToOwnClaims(claim, card, reward);
    return true;
  }

  private async claim(card: LoyaltyCard, reward: SpecialOffer): Promise<ClaimedOffer | null> {
    const user = this.store.getObject('currentUser')!;
    const payment = { time: serverTime(), known: this.knownClaims() };
    void unconfirmed.save(keyOf(card, reward), payment);
    const input = JSON.stringify(claimInput(card, reward, user));
    const sent = await this.ask(claimLoyaltyRewardQuery, { input }, 'user');
    const answer = readAnswer<{ statusCode: number; body?: string }>(sent);
    if (!isFailure(answer) && answer.statusCode !== 200) {
      if (isRefusal(answer)) void unconfirmed.forget(keyOf(card, reward));
      void this.feedback.showToast(answer.body || translate('LOYALTY.unknownError'), { duration: 3000 });
      return null;
    }
    const claim = isFailure(answer) ? answer : readAnswer<ClaimedOffer>(answer.body);
    if (!isFailure(claim)) return claim;
    // The claim may have been carried out all the same, or be on its way still.
    const giveUp = waitFor(longestSearch).then(() => null);
    const findClaim = retryUntilFound(async () => orNull(await this.readClaim(reward, payment)));
    const found = await Promise.race([findClaim, giveUp]);
    if (!found) {
      const options = { route: ['tabs/tabs/account/offers'], about };
      void this.feedback.showToast(translate('TOAST.ERRORS.claimReward'), options);
    }
    return found;
  }

  private knownClaims(): (string | undefined)[] {
    const listed = this.store.getList('userOffers')?.items.map(({ id }) => id);
    return [...new Set([...this.heardOf, ...(listed ?? [])])];
  }

  /** The claim that has come of a payment, unless the user knows it well enough to have used it. */
  private async readClaim({ id }: SpecialOffer, { time, known }: Payment): Promise<ClaimedOffer | null | ErrorType> {
    const variables = {
      userId: this.store.getObject('currentUser')!.id,
      createdAt: { ge: time - 10 * minute },
      filter: { offerId: { eq: id }, status: { eq: RecordStatus.ACTIVE } },
      sortDirection: 'DESC',
    };
    const claims = await this.ask(listClaimedOffersByDateQuery, variables, 'user');
    return isFailure(claims)
      ? claims
      : (claims.items.find((claim) => !known.includes(claim.id) && !claim.activated) ?? null);
  }

  private addToOwnClaims(claim: ClaimedOffer, card: LoyaltyCard, reward: SpecialOffer): void {
    const { id, businessName, logo } = card.publisher ?? {};
    this.heardOf.add(claim.id);
    void unconfirmed.forget(keyOf(card, reward));
    this.feedback.clearToast(about);
    const publisher = { id, businessName, logo };
    this.collections.add(ownClaims, { ...claim, offer: reward, entity: reward.entity, publisher });
    this.usage.addRewardCounter(reward, 'offersRedeemed');
  }
}

/** After other errors the points may be gone all the same. */
const isRefusal = ({ statusCode }: { statusCode: number }) => statusCode >= 400 && statusCode < 500;

const keyOf = (card: LoyaltyCard, reward: SpecialOffer) => `${card.id} ${reward.id}`;

/** The card's points once the reward is paid for. */
function pointsLeft({ totalSpendablePoints }: LoyaltyCard, { loyaltyPointsRequired }: SpecialOffer): number {
  return Math.max((totalSpendablePoints ?? 0) - (loyaltyPointsRequired ?? 0), 0);
}

function claimInput({ publisher }: LoyaltyCard, reward: SpecialOffer, { id, cognitoUsername }: User) {
  return {
    publisherId: reward.publisherId ?? null,
    rewardId: reward.id,
    entityId: reward.entityId ?? null,
    points: reward.loyaltyPointsRequired || undefined,
    owners: [cognitoUsername, publisher?.cognitoUsername],
    env: backendEnv,
    rewardType: reward.rewardType ?? null,
    user: { id, cognitoUsername },
  };
}
