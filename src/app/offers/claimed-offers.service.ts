import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { getClaimedOfferQuery, updateClaimedOfferMutation } from 'app/api/documents/claimed-offers';
import { loyaltyCardExistsQuery } from 'app/api/documents/loyalty-cards';
import { RecordStatus } from 'app/api/enums/app-enums';
import { ErrorType, isFailure } from 'app/api/error-type';
import { getLoyaltyCardId } from 'app/api/models/loyalty-card-id';
import type { ClaimedOffer, SpecialOffer } from 'app/api/models/offer';
import { tryThreeTimes, waitFor } from 'app/api/retries';
import { serverTime } from 'app/api/server-clock';
import { UserCollectionsService } from 'app/auth/collections/user-collections.service';
import { signedInUser } from 'app/auth/signed-in-user';
import { translate } from 'app/core/language/texts';
import { LoggerService } from 'app/core/logging/logger.service';
import { NetworkService } from 'app/core/network/network.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { recentTime } from 'app/core/utils/helpers/date-texts';
import { dayjs } from 'app/core/utils/helpers/dates';
import { zonesKnown } from 'app/core/utils/helpers/zones';
import { UsageService } from 'app/core/utils/usage.service';
import { RemovalService } from 'app/shared/lists/removal.service';
import { isWithinHours, offerAvailability } from './availability/offer-availability';
import { claimsPage } from './claim-progress.service';
import { questionBeforeUse } from './claimed/question-before-use';
import { claimState } from './claimed/showing-time';
import { type SentUse, unsettledUses, useOf } from './claimed/unsettled-uses';
import { isBookable } from './is-bookable';
import { isUsedUp } from './is-used-up';
import type { VenuesForUse } from './offers.service';
import { ownClaims } from './own-claims';

/** Whether a claim can still be used. `not`, because the backend can't compare a time of use with null. */
const isUsable = { status: { eq: RecordStatus.ACTIVE }, not: { activated: { gt: '0' } } };

/** A use that is sent. */
interface Use {
  outcome: Promise<ClaimedOffer | null>;
  /** Tells whether the page that waits for it is closed. */
  left: AbortSignal;
}

/** Uses and gives back the offers that the signed-in user has claimed: the store list `userOffers`. */
@Injectable({ providedIn: 'root' })
export class ClaimedOffersService extends ApiService {
  private readonly collections = inject(UserCollectionsService);
  private readonly usage = inject(UsageService);
  private readonly feedback = inject(FeedbackService);
  private readonly logger = inject(LoggerService);
  private readonly network = inject(NetworkService);
  private readonly removals = inject(RemovalService);
  private readonly store = inject(StoreService);

  /** By claim, until it's known what became of them. */
  private readonly uses = new Map<string, Use>();

  /** Reads the claims on view again, or the `next` page. The used-up ones among them are given back. */
  async getUserOffers(next = false): Promise<void> {
    void this.deleteOldOffers(await this.collections.read(ownClaims, next));
  }

  /** Null also for a claim that was given back, perhaps on another phone; the list forgets it, too. */
  async getClaimedOffer(id: string): Promise<ClaimedOffer | null | ErrorType> {
    const claim = await this.ask(getClaimedOfferQuery, { id }, 'user');
    if (isFailure(claim) || claim?.status === RecordStatus.ACTIVE) return claim;
    this.collections.remove(ownClaims, { id }, 'read');
    return null;
  }

  /** Asks whether the user is where the claim can be used. What has to be booked can be used from anywhere. */
  async isAtVenue(claim: ClaimedOffer, venues: VenuesForUse | null): Promise<boolean> {
    if (!(await this.network.checkOnline())) return false;
    if (isBookable(claim.offer)) return true;
    const [header, message] = questionBeforeUse(claim, venues);
    return this.feedback.presentYesNoAlert(header, message, [translate('COMMON.yes'), translate('COMMON.no')]);
  }

  /** Whether the use of a claim is sent, and nobody knows yet what became of it. */
  isBeingUsed(id: string): boolean {
    return this.uses.has(id);
  }

  /**
   * Uses the claim as its page holds it: the backend alone decides whether it is still unused. Returns the claim with the
   * time of its use, which may have been on another phone; null when it can't be used now, or that failed. Nothing is
   * used when the user has `left` the page before the request is sent. After that, a notice leads them to the claim,
   * unless they have opened its page again, which then waits in place of the first one.
   */
  async redeemOffer(claim: ClaimedOffer, left: AbortSignal): Promise<ClaimedOffer | null> {
    const use = this.uses.get(claim.id!);
    if (use) {
      use.left = left;
      return use.outcome;
    }
    await zonesKnown();
    if (left.aborted) return null;
    const { offer, entity } = claim;
    return isBookable(offer) || this.isUsableNow({ ...offer, entity }) ? this.use(claim, left) : null;
  }

  /** Finds out about a use that had no answer when the app ended. */
  async settleUse(subject: string, sent: SentUse): Promise<void> {
    const claim = isUsedUp(sent) ? null : await this.readUntilUsed(sent.id);
    if (claim?.activated) this.storeUsed(claim);
    // If the claim's page is open, it shows the same and forgets the use.
    await waitFor(2000);
    // The user may also use the claim once more meanwhile.
    if (this.uses.has(sent.id) || !(await unsettledUses.read(subject))) return;
    void unsettledUses.forget(subject);
    if (claim?.activated) this.showUsed(claim);
  }

  /** A user who sees that the claim is used needs no notice of it. */
  forgetUse(claim: ClaimedOffer): void {
    this.feedback.clearToast(claim.id!);
    void unsettledUses.forget(useOf(claim));
  }

  /** Tells whether the claim is gone; the user hears when it isn't, or may not be. */
  async deleteClaimedOffer(claim: ClaimedOffer): Promise<boolean> {
    const failure = await this.removals.remove({
      send: () => this.retire(claim),
      isGone: async () => (await this.getClaimedOffer(claim.id!)) === null,
      takeFromList: () => this.collections.remove(ownClaims, claim),
    });
    if (failure === ErrorType.ERROR) {
      const options = { duration: 3000, header: `🤔 ${translate('COMMON.ooops')}` };
      void this.feedback.showToast(translate('OFFERS.removeFailed'), options);
    }
    return !failure;
  }

  /** Takes the used-up ones among these claims from the user, in the list and at the backend. */
  async deleteOldOffers(claims?: ClaimedOffer[] | null): Promise<void> {
    const old = (claims ?? []).filter(isUsedUp);
    for (const claim of old) this.collections.remove(ownClaims, claim);
    const answers = await Promise.all(old.map((claim) => this.retire(claim)));
    const failure = answers.find(isFailure);
    if (failure) this.logger.error(failure, 'REMOVING OLD OFFERS');
  }

  /** Whether the user holds the loyalty card of this business. */
  async checkForLoyaltyCard(publisherId: string): Promise<boolean | ErrorType> {
    const user = await signedInUser(this.store);
    if (!user) return ErrorType.ERROR;
    const id = getLoyaltyCardId(user.id!, publisherId);
    const card = await this.ask(loyaltyCardExistsQuery, { id }, 'user');
    return isFailure(card) ? card : !!card?.id && !!card.userId;
  }

  /** Asked last of all: the page may have been open since another day. */
  private isUsableNow(offer: SpecialOffer): boolean {
    const now = new Date(serverTime());
    const { isAvailable, nextDateAvailable } = offerAvailability(offer, now);
    if (isAvailable) return true;
    const { startTime, endTime } = offer;
    const message =
      startTime && !isWithinHours(offer, now)
        ? translate('OFFERS.redeemableBetween', { start: startTime, end: endTime || '00:00' })
        : translate('OFFERS.notNow', { time: nextDateAvailable });
    void this.feedback.showToast(message, { duration: 3000 });
    return false;
  }

  private use(claim: ClaimedOffer, left: AbortSignal): Promise<ClaimedOffer | null> {
    const id = claim.id!;
    const use: Use = {
      left,
      outcome: this.activate(claim).then((used) => {
        this.uses.delete(id);
        void unsettledUses.forget(useOf(claim));
        if (!used) return null;
        if (use.left.aborted) this.showUsed(used);
        return this.storeUsed(used);
      }),
    };
    this.uses.set(id, use);
    return use.outcome;
  }

  /** Returns the claim with the time of its use: it can be used once, on whichever phone. */
  private async activate(claim: ClaimedOffer): Promise<ClaimedOffer | null> {
    const { createdAt, status, type, entityId, publisherId, entity, publisher } = claim;
    const id = claim.id!;
    const now = serverTime();
    const activated = new Date(now).toISOString();
    const input = {
      id,
      createdAt,
      status,
      type,
      entityId: entityId ?? entity?.id,
      publisherId: publisherId ?? publisher?.id,
      activated,
      ttl: dayjs(now).add(10, 'days').valueOf(),
      updatedAt: now,
    };
    void unsettledUses.save(useOf(claim), { id, activated });
    const answer = await this.ask(updateClaimedOfferMutation, { input, condition: isUsable }, 'user');
    // The record knows whether only the answer was lost, and whether another phone was faster.
    const stored = isFailure(answer) ? await this.readUntilUsed(id) : { activated };
    if (stored?.activated === activated) this.usage.addRewardCounter(claim, 'offersClaimed');
    if (stored?.activated) return { ...claim, activated: stored.activated };
    if (stored) return this.showNotUsed(answer);
    void this.feedback.showToast(translate('OFFERS.gone'), { duration: 3000 });
    return null;
  }

  /** Reads the claim up to three times while it is unused: the write may still be on its way. Null when it's deleted. */
  private readUntilUsed(id: string): Promise<ClaimedOffer | null> {
    return tryThreeTimes(
      () => this.readUntilAnswered(id),
      (claim) => !claim || !!claim.activated,
    );
  }

  /** Without an answer nobody knows whether the claim is used. What is refused is asked for ever more rarely. */
  private async readUntilAnswered(id: string): Promise<ClaimedOffer | null> {
    for (let tries = 1; ; tries++) {
      const claim = await this.getClaimedOffer(id);
      if (!isFailure(claim)) return claim;
      await waitFor(claim === ErrorType.NETWORK ? 3000 : 3000 * tries);
    }
  }

  private storeUsed(claim: ClaimedOffer): ClaimedOffer {
    this.collections.update(ownClaims, { id: claim.id, activated: claim.activated });
    return claim;
  }

  /** The notice stays until it is tapped: the time to show the claim may be running. */
  private showUsed(claim: ClaimedOffer): void {
    if (isUsedUp(claim)) return;
    const { id, offer, activated } = claim;
    const news =
      claimState(claim) === 'showing'
        ? translate('OFFERS.inUse')
        : translate('OFFERS.wasInUse', { time: recentTime(activated!) });
    void this.feedback.showToast(news, {
      header: offer?.title ?? undefined,
      route: [claimsPage],
      queryParams: { id },
      about: id,
    });
  }

  private showNotUsed(failure: unknown): null {
    this.logger.error(failure, 'Offers Service: redeemOffer()');
    void this.feedback.showToast(translate('TOAST.ERRORS.activateOffer'), { duration: 3000 });
    return null;
  }

  private retire({ id, entityId }: ClaimedOffer) {
    const input = { id, entityId, updatedAt: serverTime(), status: RecordStatus.INACTIVE };
    return this.ask(updateClaimedOfferMutation, { input }, 'user');
  }
}
