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
import { knownList } from 'app/auth/collections/saved-list';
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

/**
 * The backend redeems a claimed offer only if it hasn't been removed or redeemed before. `activated` is the time when
 * it was redeemed. Written with `not`, because the backend can't compare `activated` with null.
 */
const isUsable = { status: { eq: RecordStatus.ACTIVE }, not: { activated: { gt: '0' } } };

/** A request in progress to redeem a claimed offer. */
interface Use {
  outcome: Promise<ClaimedOffer | null>;
  /** Aborted when the page that waits for the outcome is closed. */
  left: AbortSignal;
}

/** Redeems and removes offers that the signed-in user has claimed, and updates the store list `userOffers`. */
@Injectable({ providedIn: 'root' })
export class ClaimedOffersService extends ApiService {
  private readonly collections = inject(UserCollectionsService);
  private readonly usage = inject(UsageService);
  private readonly feedback = inject(FeedbackService);
  private readonly logger = inject(LoggerService);
  private readonly network = inject(NetworkService);
  private readonly removals = inject(RemovalService);
  private readonly store = inject(StoreService);

  /** The requests in progress to redeem claimed offers, by the claimed offer's id. */
  private readonly uses = new Map<string, Use>();

  /**
   * Reloads the list of claimed offers, or loads its `next` page. Then removes offers that were redeemed more than a
   * day ago.
   */
  async getUserOffers(next = false): Promise<void> {
    void this.deleteOldOffers(await this.collections.read(ownClaims, next));
  }

  /**
   * Loads a claimed offer. If it doesn't exist or was removed, maybe on another device, returns null and removes it
   * from the list.
   */
  async getClaimedOffer(id: string): Promise<ClaimedOffer | null | ErrorType> {
    const claim = await this.ask(getClaimedOfferQuery, { id }, 'user');
    if (isFailure(claim) || claim?.status === RecordStatus.ACTIVE) return claim;
    this.collections.remove(ownClaims, { id }, 'read');
    return null;
  }

  /**
   * Asks whether the user is at a venue where the claimed offer can be redeemed. Skips the question for a bookable
   * reward, because that can be redeemed anywhere. Resolves to false if offline.
   */
  async isAtVenue(claim: ClaimedOffer, venues: VenuesForUse | null): Promise<boolean> {
    if (!(await this.network.checkOnline())) return false;
    if (isBookable(claim.offer)) return true;
    const [header, message] = questionBeforeUse(claim, venues);
    return this.feedback.presentYesNoAlert(header, message, [translate('COMMON.yes'), translate('COMMON.no')]);
  }

  /** Whether a request to redeem this claimed offer is in progress. */
  isBeingUsed(id: string): boolean {
    return this.uses.has(id);
  }

  /**
   * Redeems a claimed offer, and returns it with the time when it was redeemed; null if it wasn't redeemed. Sends no
   * request if the user has already `left` the page. If the user leaves during the request, a toast shows the outcome,
   * unless the page is open again by then.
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

  /**
   * Checks whether an offer was redeemed by a request that was still running when the app was closed. If so, shows a
   * toast. Called after a restart.
   */
  async settleUse(subject: string, sent: SentUse): Promise<void> {
    const claim = isUsedUp(sent) ? null : await this.readUntilUsed(sent.id);
    if (claim?.activated) this.storeUsed(claim);
    // If the claimed offer's page is open, it shows the outcome itself. Give it time to do so before showing a toast.
    await waitFor(2000);
    // Show no toast if the user has seen the outcome on that page, which then deletes the saved request to redeem the
    // offer. Also show none if the user is redeeming the offer again.
    if (this.uses.has(sent.id) || !(await unsettledUses.read(subject))) return;
    void unsettledUses.forget(subject);
    if (claim?.activated) this.showUsed(claim);
  }

  /**
   * Called when the user sees that a claimed offer is redeemed. Closes the toast that says so, and deletes the saved
   * request to redeem the offer.
   */
  forgetUse(claim: ClaimedOffer): void {
    this.feedback.clearToast(claim.id!);
    void unsettledUses.forget(useOf(claim));
  }

  /**
   * Removes a claimed offer from the user's offers. Resolves to whether that worked. If it failed or the outcome is
   * unknown, the user sees a toast.
   */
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

  /** Removes those of the `claims` that were redeemed more than a day ago, from the list and at the backend. */
  async deleteOldOffers(claims?: ClaimedOffer[] | null): Promise<void> {
    const old = (claims ?? []).filter(isUsedUp);
    for (const claim of old) this.collections.remove(ownClaims, claim);
    const answers = await Promise.all(old.map((claim) => this.retire(claim)));
    const failure = answers.find(isFailure);
    if (failure) this.logger.error(failure, 'REMOVING OLD OFFERS');
  }

  /**
   * Whether the user holds the loyalty card of this business. Asks the backend only if the card isn't in the user's list
   * of cards, since the user may be waiting at the till with a bad connection.
   */
  async checkForLoyaltyCard(publisherId: string): Promise<boolean | ErrorType> {
    const user = await signedInUser(this.store);
    if (!user) return ErrorType.ERROR;
    const id = getLoyaltyCardId(user.id!, publisherId);
    const cards = await knownList(this.store, 'userLoyalty');
    if (cards?.items.some((card) => card.id === id)) return true;
    const card = await this.ask(loyaltyCardExistsQuery, { id }, 'user');
    return isFailure(card) ? card : !!card?.id && !!card.userId;
  }

  /**
   * Whether the offer can be redeemed now; if not, a toast says when. Checked right before the request, because the
   * page may have been open since the day before.
   */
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

  /**
   * Asks the backend to redeem a claimed offer. Returns it with the time when it was redeemed, maybe on another device;
   * null on a failure.
   */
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
    // After a failure, load the claimed offer to see whether it is redeemed. Maybe only the response was lost, or
    // another device has redeemed the offer.
    const stored = isFailure(answer) ? await this.readUntilUsed(id) : { activated };
    if (stored?.activated === activated) this.usage.addRewardCounter(claim, 'offersClaimed');
    if (stored?.activated) return { ...claim, activated: stored.activated };
    if (stored) return this.showNotUsed(answer);
    void this.feedback.showToast(translate('OFFERS.gone'), { duration: 3000 });
    return null;
  }

  /**
   * Reads a claimed offer up to three times until it is redeemed, because the request to redeem it may still be on its
   * way to the backend. Null if the claimed offer was deleted.
   */
  private readUntilUsed(id: string): Promise<ClaimedOffer | null> {
    return tryThreeTimes(
      () => this.readUntilAnswered(id),
      (claim) => !claim || !!claim.activated,
    );
  }

  /**
   * Reads a claimed offer, and retries until a request succeeds. The pause between two requests is 3 seconds after a
   * network failure. After other failures, it grows with each retry.
   */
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

  /**
   * Shows a toast that the offer is redeemed. The toast stays until it is tapped, because the 20 minutes for showing
   * the offer to the staff may already be running.
   */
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
