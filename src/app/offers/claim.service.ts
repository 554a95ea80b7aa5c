/*
 * Turns an offer, or just its id, into a stored claim of the signed-in user. The public method
 * handles the connection check, the loading overlay and the navigation, while a private step loads
 * the offer and the user, checks the daily limit and any unused claim, and only then sends the
 * mutation. Failures travel back as ErrorType values next to the normal results, so each result is
 * tested with isFailure before it is used. After a successful write, the new claim is added to the
 * user's collection and the offer counter goes up by one.
 */
import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { ApiService } from 'app/api/api.service';
import { createClaimedOfferMutation, listClaimedOffersByDateQuery } from 'app/api/documents/claimed-offers';
import { Drafts } from 'app/api/drafts';
import { RecordStatus } from 'app/api/enums/app-enums';
import { ErrorType, isFailure } from 'app/api/error-type';
import type { ClaimedOffer, SpecialOffer } from 'app/api/models/offer';
import { UserCollectionsService } from 'app/auth/collections/user-collections.service';
import { signedInUser } from 'app/auth/signed-in-user';
import { injectTranslate } from 'app/core/language/translate';
import { LoggerService } from 'app/core/logging/logger.service';
import { NetworkService } from 'app/core/network/network.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { dayjs } from 'app/core/utils/helpers/dates';
import { isUsedUp } from './is-used-up';
import { OffersService } from './offers.service';
import { ownClaims } from './own-claims';
import { addOfferToLocalStore, wasClaimedRecently } from './recent-claims';

const claimsPage = 'tabs/tabs/account/offers';

/** Claims offers for the signed-in user, and tells how that went. */
@Injectable({ providedIn: 'root' })
export class ClaimService extends ApiService {
  private readonly collections = inject(UserCollectionsService);
  private readonly feedback = inject(FeedbackService);
  private readonly logger = inject(LoggerService);
  private readonly navigation = inject(NavController);
  private readonly network = inject(NetworkService);
  private readonly offers = inject(OffersService);
  private readonly store = inject(StoreService);
  private readonly translate = injectTranslate();

  /**
   * Belongs to this root-provided service, so repeated attempts by the same user for the same
   * offer go through one instance under the same key.
   */
  private readonly drafts = new Drafts();

  /** Takes the offer or its id. Afterwards the user sees the list of claims, also when they held the offer already. */
  async addSpecialOfferToUser(wanted: SpecialOffer | string): Promise<void> {
    // Read before the first await, because it must be the page on which the user started the
    // claim.
    const page = location.pathname;
    if (!(await this.network.checkOnline())) return;
    await this.feedback.showLoading(this.translate('OFFERS.claiming'), 'loading-trans');
    // The overlay is hidden in finally, so it also goes away if the claim rejects. A rejection
    // still reaches the caller, without the toast below.
    const isHeld = await this.claim(wanted).finally(() => this.feedback.hideLoading());
    // Failures are sorted out first, since an ErrorType value could otherwise pass for a truthy
    // "held" and open the list.
    if (isFailure(isHeld)) {
      this.logger.error(isHeld, 'Offers Service: addSpecialOfferToUser()');
      void this.feedback.showToast(this.translate('TOAST.ERRORS.claimOffer'), { duration: 3000 });
    } else if (isHeld && location.pathname === page) {
      // A push or a link may have led the user to another page meanwhile.
      void this.navigation.navigateForward(claimsPage);
    }
  }

  /** Tells whether the user holds the offer now. */
  private async claim(wanted: SpecialOffer | string): Promise<boolean | ErrorType> {
    const offer = typeof wanted === 'string' ? await this.offers.getSpecialById(wanted) : wanted;
    // An offer that isn't found becomes a general ERROR, while a failed request keeps its own
    // error type.
    if (!offer || isFailure(offer)) return offer ?? ErrorType.ERROR;
    const user = await signedInUser(this.store);
    if (!user) return ErrorType.ERROR;
    const isLimitReached = await this.checkIfOfferAlreadyRedeemedToday(user.id!, offer);
    if (isFailure(isLimitReached)) return isLimitReached;
    if (isLimitReached) {
      this.refuseForToday(offer);
      // False means refused, not failed: the caller neither logs it nor leaves the page.
      return false;
    }
    const isHeld = await this.checkIfOfferAlreadyInSavedOffers(user.id!, offer);
    if (isFailure(isHeld)) return isHeld;
    if (isHeld) {
      void this.feedback.showToast(this.translate('TOAST.oneOfferInUserOffersMax'), { duration: 2500 });
      return true;
    }

    // Built once, outside the callback, so the timestamps stay the same however often the callback
    // runs. Only the id comes from the draft.
    const claim = newClaim(user.id!, offer);
    const written = await this.drafts.send([user.id, offer.id], (id) =>
      this.createOnce(createClaimedOfferMutation, { ...claim, id }),
    );
    if (isFailure(written)) return written;
    this.keep({ ...claim, id: written.id }, offer);
    return true;
  }

  /** Offers that may be claimed several times a day count all claims of the business, on every phone. */
  private async checkIfOfferAlreadyRedeemedToday(userId: string, offer: SpecialOffer): Promise<boolean | ErrorType> {
    const { id, publisherId, quantity } = offer;
    // A missing, zero or negative quantity is treated like 1 and asks for no claims from the
    // backend.
    if (!quantity || quantity <= 1) return wasClaimedRecently(id!);
    const today = [dayjs().startOf('day').valueOf(), dayjs().endOf('day').valueOf()];
    // The fallback 'na' is the one newClaim writes, so claims without a publisher are matched too.
    const claims = await this.readClaims(userId, { publisherId: { eq: publisherId ?? 'na' } }, { between: today });
    // With a quantity of 3, two claims today give 2 >= 3, so a third is allowed; after that, 3 >=
    // 3 refuses the next.
    return isFailure(claims) ? claims : claims.length >= quantity;
  }

  private refuseForToday({ quantity }: SpecialOffer): void {
    // A missing or zero quantity reads as "1 times". For a negative one the text is built but no
    // toast appears.
    const amount = `${quantity || 1} times`;
    if ((quantity ?? 0) >= 0) void this.feedback.showToast(this.translate('TOAST.oneOfferDailyMax', { amount }));
  }

  /** The phone lists only the latest claims, and may not know yet what was claimed on another one. */
  private async checkIfOfferAlreadyInSavedOffers(userId: string, { id }: SpecialOffer): Promise<boolean | ErrorType> {
    const listed = this.store.getList('userOffers')?.items ?? [];
    // Only a match settles the question here. A missing list counts as empty, and without a match
    // the backend is asked.
    if (listed.some((claim) => claim.offerId === id && !isUsedUp(claim))) return true;
    const claims = await this.readClaims(userId, { offerId: { eq: id }, status: { eq: RecordStatus.ACTIVE } });
    // For an empty result, every() is true, so the offer counts as not held. One claim that isn't
    // used up is enough to make it held.
    return isFailure(claims) ? claims : !claims.every(isUsedUp);
  }

  /** Reads the latest claims first, since the backend filters one page of claims and leaves out the rest. */
  private async readClaims(userId: string, filter: object, createdAt?: object): Promise<ClaimedOffer[] | ErrorType> {
    const variables = { userId, createdAt, filter, sortDirection: 'DESC' };
    const claims = await this.ask(listClaimedOffersByDateQuery, variables, 'user');
    return isFailure(claims) ? claims : claims.items;
  }

  private keep(claim: ClaimedOffer, offer: SpecialOffer): void {
    // The claim itself carries only ids, so the offer and its place are added for the local list.
    this.collections.add(ownClaims, { ...claim, offer, ...whereToUse(offer) });
    this.store.updateCounter('offers', 1);
    void addOfferToLocalStore(offer);
    void this.feedback.showToast('Offer was saved to your offers page. Ready to redeem!', {
      duration: 3000,
      header: "It's yours!",
      route: [claimsPage],
    });
  }
}

function newClaim(userId: string, { id, entityId, publisherId }: SpecialOffer): ClaimedOffer {
  // One clock reading serves both timestamps. It is in milliseconds, like the day bounds of the
  // limit check.
  const now = Date.now();
  return {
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

/** The venue or, of an offer without one, the business. */
function whereToUse({ entity, publisher }: SpecialOffer): Pick<ClaimedOffer, 'entity' | 'publisher'> {
  // Without a publisher as well, the result holds an undefined publisher rather than throwing.
  if (!entity) {
    return { publisher: publisher && { id: publisher.id, businessName: publisher.businessName, logo: publisher.logo } };
  }
  // Copies just these four fields, and leaves the publisher out when there is a venue.
  const { id, title, logo, location } = entity;
  return { entity: { id, title, logo, location } };
}
