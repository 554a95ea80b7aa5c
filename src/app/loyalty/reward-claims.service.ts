/*
 * Spends the points of a loyalty card on a reward, and returns the claim that the backend creates
 * for it. A refusal ends with a toast and null. If the answer is lost or unreadable, the claim
 * isn't sent again: instead, the user's recent claims are searched for one whose id wasn't known
 * before sending. A claim, whether answered or found, then goes into the user's offers, and its
 * price comes off the card's points in the store.
 */
import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { backendEnv } from 'app/api/backend-env';
import { listClaimedOffersByDateQuery } from 'app/api/documents/claimed-offers';
import { claimLoyaltyRewardQuery } from 'app/api/documents/loyalty-cards';
import { RecordStatus } from 'app/api/enums/app-enums';
import { isFailure, orNull } from 'app/api/error-type';
import { readAnswer } from 'app/api/function-answer';
import { lookAgain, pause } from 'app/api/look-again';
import type { LoyaltyCard } from 'app/api/models/loyalty-card';
import type { ClaimedOffer, SpecialOffer } from 'app/api/models/offer';
import type { User } from 'app/api/models/user';
import { serverTime } from 'app/api/server-clock';
import { UserCollectionsService } from 'app/auth/collections/user-collections.service';
import { translate } from 'app/core/language/texts';
import { NetworkService } from 'app/core/network/network.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { UsageService } from 'app/core/utils/usage.service';
import { ownClaims } from 'app/offers/own-claims';
import { ownCards } from './own-cards';

/**
 * In milliseconds. The search for a claim reaches back ten minutes from the server's time.
 */
const recently = 10 * 60_000;
/** The search for a claim is short: the user can do nothing else meanwhile. */
const maxSearchInSeconds = 15;

/** Pays for rewards with the points of a loyalty card: once for each, whatever becomes of the answer. */
@Injectable({ providedIn: 'root' })
export class RewardClaimsService extends ApiService {
  private readonly collections = inject(UserCollectionsService);
  private readonly usage = inject(UsageService);
  private readonly feedback = inject(FeedbackService);
  private readonly network = inject(NetworkService);
  private readonly store = inject(StoreService);

  private isClaiming = false;
  /** The claims that this phone has heard of since the start. */
  private readonly heardOf = new Set<string | undefined>();

  /** Answers with the claim, which is now among the user's offers. Null when there is none, and the user knows why. */
  async redeemReward(card: LoyaltyCard, reward: SpecialOffer): Promise<ClaimedOffer | null> {
    // `isClaiming` is read after the wait for the network check and set right after it, with no
    // `await` between. So of two quick taps, only one gets through.
    if (!(await this.network.checkOnline()) || this.isClaiming) return null;
    this.isClaiming = true;
    // `finally` resets the flag even if the claim throws. Otherwise every later call would return
    // null until a restart.
    const claim = await this.feedback
      .whileLoading(translate('LOYALTY.claiming'), () => this.claim(card, reward))
      .finally(() => (this.isClaiming = false));
    return claim && this.keep(claim, card, reward);
  }

  private async claim(card: LoyaltyCard, reward: SpecialOffer): Promise<ClaimedOffer | null> {
    const user = this.store.getObject('currentUser')!;
    // Must be collected before sending. If `userOffers` were reloaded during the request, it could
    // already contain the new claim, and the search would then skip it as known.
    const before = this.knownClaims();
    const input = JSON.stringify(claimInput(card, reward, user));
    const sent = await this.ask(claimLoyaltyRewardQuery, { input }, 'user');
    const answer = readAnswer<{ statusCode: number; body?: string }>(sent);
    if (!isFailure(answer) && answer.statusCode !== 200) {
      void this.feedback.showToast(answer.body || translate('LOYALTY.unknownError'), { duration: 3000 });
      return null;
    }
    // Status 200 with an unreadable body also counts as a failure here, and so leads to the
    // search.
    const claim = isFailure(answer) ? answer : readAnswer<ClaimedOffer>(answer.body);
    if (!isFailure(claim)) return claim;
    // The claim may have been carried out all the same, or be on its way still.
    const giveUp = pause(maxSearchInSeconds).then(() => null);
    // The pause only ends the waiting: `Promise.race` doesn't cancel the search, but ignores what
    // it finds later.
    const found = await Promise.race([this.findClaim(user.id!, reward.id!, before), giveUp]);
    if (!found) {
      const options = { route: ['tabs/tabs/account/offers'] };
      void this.feedback.showToast(translate('TOAST.ERRORS.claimReward'), options);
    }
    return found;
  }

  /**
   * Both sources are needed: the list may not be loaded, and `heardOf` has only the claims that
   * were kept since the start.
   */
  private knownClaims(): Set<string | undefined> {
    const listed = this.store.getList('userOffers')?.items.map(({ id }) => id);
    return new Set([...this.heardOf, ...(listed ?? [])]);
  }

  /** Finds a claim that wasn't there `before` the user asked for it. */
  private findClaim(userId: string, rewardId: string, before: Set<string | undefined>): Promise<ClaimedOffer | null> {
    const variables = {
      userId,
      createdAt: { ge: serverTime() - recently },
      filter: { offerId: { eq: rewardId }, status: { eq: RecordStatus.ACTIVE } },
      sortDirection: 'DESC',
    };
    // A failed request counts as "not found yet". The variables are built once, so each attempt
    // searches from the same earliest time.
    return lookAgain(async () => {
      const claims = await this.ask(listClaimedOffersByDateQuery, variables, 'user');
      return orNull(claims)?.items.find(({ id }) => !before.has(id));
    });
  }

  /**
   * Completes the claim with the reward and business at hand, and updates the store. The new
   * points are worked out from the `card` passed in, not from the stored one.
   */
  private keep(claim: ClaimedOffer, card: LoyaltyCard, reward: SpecialOffer): ClaimedOffer {
    const { id, publisher } = card;
    const business = { id: publisher?.id, businessName: publisher?.businessName };
    const claimed = { ...claim, offer: reward, publisher: business };
    this.heardOf.add(claim.id);
    this.collections.add(ownClaims, claimed);
    this.usage.addRewardCounter(reward, 'offersRedeemed');
    this.collections.update(ownCards, { id, totalSpendablePoints: pointsLeft(card, reward) });
    return claimed;
  }
}

/** The card's points once the reward is paid for. */
export function pointsLeft({ totalSpendablePoints }: LoyaltyCard, { loyaltyPointsRequired }: SpecialOffer): number {
  // With 300 points and a price of 120, 180 are left. With 100 points, the result is 0 rather than
  // -20. Missing values count as 0.
  return Math.max((totalSpendablePoints ?? 0) - (loyaltyPointsRequired ?? 0), 0);
}

function claimInput({ publisher }: LoyaltyCard, reward: SpecialOffer, { id, cognitoUsername }: User) {
  // `JSON.stringify` drops undefined fields but keeps null. So a reward without a price is sent
  // without `points`, while a missing `entityId` is sent as null.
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
