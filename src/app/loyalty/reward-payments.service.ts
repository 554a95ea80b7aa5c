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

/**
 * The time of a payment, and the ids of the offers that were claimed before it. If the response is lost, they help to
 * find the newly claimed reward.
 */
interface Payment {
  time: number;
  known: (string | undefined)[];
}

/** Saves the payments whose outcome is unknown, by card and reward, so that a reward isn't paid for twice. */
const unconfirmed = unsettled<Payment>('zelk-reward', { time: 0 });

const minute = 60_000;
/**
 * In milliseconds. If the user claims the same reward again within this time, the app first checks whether the earlier
 * payment was successful.
 */
const furtherTries = 60 * minute;
/** Identifies the toast that says that the outcome of a claim is unknown. */
const about = 'reward';
/**
 * In milliseconds. If the response to a claim is lost, the app searches for the claimed reward for this long. The
 * search is short, because the user can't claim anything else meanwhile.
 */
const longestSearch = 15_000;

/** Pays for rewards with the points of a loyalty card. A reward is paid for once, even if the response is lost. */
@Injectable({ providedIn: 'root' })
export class RewardPaymentsService extends ApiService {
  private readonly collections = inject(UserCollectionsService);
  private readonly usage = inject(UsageService);
  private readonly feedback = inject(FeedbackService);
  private readonly store = inject(StoreService);

  /**
   * The ids of the claimed offers (not of their rewards) that were added since the app was started. If the response to
   * a claim is lost, the app searches for a claimed offer that isn't among these.
   */
  private readonly heardOf = new Set<string | undefined>();

  /**
   * Pays for a reward, and adds it to the user's claimed offers. If this fails, shows a toast and resolves to false.
   */
  async pay(card: LoyaltyCard, reward: SpecialOffer): Promise<boolean> {
    const claim = await this.claim(card, reward);
    if (!claim) return false;
    this.collections.update(ownCards, { id: card.id, totalSpendablePoints: pointsLeft(card, reward) });
    this.addToOwnClaims(claim, card, reward);
    return true;
  }

  /**
   * Whether an earlier payment with an unknown outcome was successful after all. If so, adds the reward to the user's
   * claimed offers.
   */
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
    // The backend may have processed the claim although the response was lost, or may still be processing it. So search
    // for the claimed reward.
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

  /**
   * The claimed reward that a payment has created. Null if there is none, or if the user has already used the reward.
   */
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

/** Whether the backend has refused the claim. After other errors, the points may have been spent. */
const isRefusal = ({ statusCode }: { statusCode: number }) => statusCode >= 400 && statusCode < 500;

const keyOf = (card: LoyaltyCard, reward: SpecialOffer) => `${card.id} ${reward.id}`;

/** The points left on the card after the reward is paid for. */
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
