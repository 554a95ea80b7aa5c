import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { ApiService } from 'app/api/api.service';
import { createClaimedOfferMutation, listClaimedOffersByDateQuery } from 'app/api/documents/claimed-offers';
import { RecordStatus } from 'app/api/enums/app-enums';
import { ErrorType, isFailure } from 'app/api/error-type';
import type { ClaimedOffer, SpecialOffer } from 'app/api/models/offer';
import { serverTime } from 'app/api/server-clock';
import { UserCollectionsService } from 'app/auth/collections/user-collections.service';
import { signedInUser } from 'app/auth/signed-in-user';
import { translate } from 'app/core/language/texts';
import { LoggerService } from 'app/core/logging/logger.service';
import { NetworkService } from 'app/core/network/network.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { zonesKnown } from 'app/core/utils/helpers/zones';
import { ChangedOfferService } from './changed/changed-offer.service';
import { whatIsWorse } from './changed/what-is-worse';
import { type ClaimOutcome, ClaimProgressService, claimsPage } from './claim-progress.service';
import { isLimitReached, isSeveralADay } from './daily-limit';
import { OffersService } from './offers.service';
import { ownClaims } from './own-claims';

/** Claims offers for the signed-in user, and shows the outcome. */
@Injectable({ providedIn: 'root' })
export class ClaimOfferService extends ApiService {
  private readonly changedOffers = inject(ChangedOfferService);
  private readonly claiming = inject(ClaimProgressService);
  private readonly collections = inject(UserCollectionsService);
  private readonly feedback = inject(FeedbackService);
  private readonly logger = inject(LoggerService);
  private readonly navigation = inject(NavController);
  private readonly network = inject(NetworkService);
  private readonly offers = inject(OffersService);
  private readonly store = inject(StoreService);

  /**
   * Claims an offer, then opens the list of claimed offers. `seen` is the offer as the user saw it. If the user has
   * claimed it before and not redeemed it yet, a toast says so before the list opens.
   */
  async addSpecialOfferToUser(seen: SpecialOffer): Promise<void> {
    const page = location.pathname;
    if (!(await this.network.checkOnline())) return;
    await this.claiming.whileClaiming(translate('OFFERS.claiming'), seen, (seen, left) =>
      this.claimAndLead(seen, page, left),
    );
  }

  private async claimAndLead(seen: SpecialOffer, page: string, left: AbortSignal): Promise<ClaimOutcome> {
    const outcome = await this.claim(seen, page, left);
    if (isFailure(outcome)) {
      this.logger.error(outcome, 'Offers Service: addSpecialOfferToUser()');
      return this.claiming.showFailure(outcome);
    }
    if (outcome === 'CLAIMED' && !left.aborted && location.pathname === page) {
      // The user is still on the same page, so open the list of claimed offers. First close the offer's modal, in case
      // a second tap has opened it again.
      await this.feedback.closeModals();
      await this.navigation.navigateForward(claimsPage);
    }
    return outcome;
  }

  private async claim(seen: SpecialOffer, page: string, left: AbortSignal): Promise<ClaimOutcome | ErrorType> {
    const user = await signedInUser(this.store);
    if (!user) return ErrorType.ERROR;
    const [offer, earlier] = await Promise.all([this.offers.getSpecialById(seen.id!), this.readClaims(user.id!, seen)]);
    if (isFailure(offer)) return offer;
    if (!offer) return this.showGone();
    // The daily limit applies either to this offer alone or to all offers of the business. If the business has switched
    // between the two since the user opened the offer, load the user's claims again.
    const claims = isSeveralADay(offer) === isSeveralADay(seen) ? earlier : await this.readClaims(user.id!, offer);
    if (isFailure(claims)) return claims;
    if (this.checkIfOfferAlreadyInSavedOffers(offer, claims)) {
      void this.feedback.showToast(translate('TOAST.oneOfferInUserOffersMax'), { duration: 2500 });
      return left.aborted ? 'REFUSED' : 'CLAIMED';
    }
    if (await this.checkIfOfferAlreadyRedeemedToday(offer, claims)) {
      this.refuseForToday(offer);
      return 'REFUSED';
    }
    if (whatIsWorse(seen, offer).length) return this.changedOffers.compare(seen, offer);
    if (left.aborted) return 'NOT_SENT';

    const claim = newClaim(user.id!, offer, claims);
    const written = await this.createOnce(createClaimedOfferMutation, claim);
    // The claim may have failed because the offer has just been deleted.
    if (isFailure(written)) return (await this.offers.getSpecialById(offer.id!)) ? written : this.showGone();
    this.addToOwnClaims({ ...claim, id: written.id }, offer);
    if (!left.aborted) this.claiming.showClaimed(location.pathname === page);
    return 'CLAIMED';
  }

  private showGone(): 'REFUSED' {
    void this.feedback.showToast(translate('OFFERS.gone'), { duration: 3000 });
    return 'REFUSED';
  }

  private checkIfOfferAlreadyInSavedOffers({ id }: SpecialOffer, claims: ClaimedOffer[]): boolean {
    const { ACTIVE } = RecordStatus;
    return claims.some(({ offerId, status, activated }) => offerId === id && status === ACTIVE && !activated);
  }

  private async checkIfOfferAlreadyRedeemedToday(offer: SpecialOffer, claims: ClaimedOffer[]): Promise<boolean> {
    await zonesKnown();
    return isLimitReached(offer, claims, serverTime());
  }

  private refuseForToday(offer: SpecialOffer): void {
    const { quantity: amount, publisher } = offer;
    if (amount && amount < 0) return;
    const business = publisher?.businessName;
    const ofBusiness = business ? 'oneOfferDailyMax' : 'oneOfferDailyMaxUnnamed';
    const key = isSeveralADay(offer) ? ofBusiness : 'oneOfferDailyOnce';
    void this.feedback.showToast(translate(`TOAST.${key}`, { amount, business }), { about: 'offer' });
  }

  /** Loads the user's latest claims, from all devices, that count towards the offer's limits. */
  private async readClaims(userId: string, offer: SpecialOffer): Promise<ClaimedOffer[] | ErrorType> {
    const filter = isSeveralADay(offer)
      ? { publisherId: { eq: offer.publisherId ?? 'na' } }
      : { offerId: { eq: offer.id } };
    // The backend reads one page of claims, and only then filters it. Sort by latest first, so that this page contains
    // the recent claims.
    const variables = { userId, filter, sortDirection: 'DESC' };
    const claims = await this.ask(listClaimedOffersByDateQuery, variables, 'user');
    return isFailure(claims) ? claims : claims.items;
  }

  private addToOwnClaims(claim: ClaimedOffer, offer: SpecialOffer): void {
    const { entity, publisher } = offer;
    this.collections.add(ownClaims, { ...claim, offer, entity, publisher });
    this.store.updateCounter('offers', 1);
  }
}

/**
 * Builds the record of a claimed offer. A retry gets the same id, also on another device, so it creates no duplicate.
 */
function newClaim(userId: string, { id, entityId, publisherId }: SpecialOffer, earlier: ClaimedOffer[]): ClaimedOffer {
  const now = serverTime();
  // The id contains the time of the user's previous claim of this offer, or today's date if there is none. Both
  // stay the same on a retry.
  const last = earlier.find(({ offerId }) => offerId === id)?.createdAt;
  return {
    id: [userId, id, last ?? new Date(now).toISOString().slice(0, 10)].join('#'),
    userId,
    status: RecordStatus.ACTIVE,
    offerId: id,
    entityId: entityId ?? 'na',
    publisherId: publisherId ?? 'na',
    type: 'PERK',
    activated: null,
    createdAt: now,
    updatedAt: now,
  };
}
