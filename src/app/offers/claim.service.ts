import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { ApiService } from 'app/api/api.service';
import { createClaimedOfferMutation, listClaimedOffersByDateQuery } from 'app/api/documents/claimed-offers';
import { Drafts } from 'app/api/drafts';
import { RecordStatus } from 'app/api/enums/app-enums';
import { ErrorType, isFailure } from 'app/api/error-type';
import type { ClaimedOffer, SpecialOffer } from 'app/api/models/offer';
import type { PagedList } from 'app/api/models/paged-list';
import { signedInUser } from 'app/auth/signed-in-user';
import { UserService } from 'app/auth/user.service';
import { injectTranslate } from 'app/core/language/translate';
import { LoggerService } from 'app/core/logging/logger.service';
import { NetworkService } from 'app/core/network/network.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { dayjs } from 'app/core/utils/helpers/dates';
import { rememberClaim, wasClaimedRecently } from './recent-claims';

const claimsPage = 'tabs/tabs/account/offers';

/** Claims offers for the signed-in user, and tells how that went. */
@Injectable({ providedIn: 'root' })
export class ClaimService extends ApiService {
  private readonly feedback = inject(FeedbackService);
  private readonly logger = inject(LoggerService);
  private readonly navigation = inject(NavController);
  private readonly network = inject(NetworkService);
  private readonly store = inject(StoreService);
  private readonly translate = injectTranslate();
  private readonly users = inject(UserService);

  private readonly drafts = new Drafts();

  /** Afterwards the user sees the claim among the others, also one that was there before. */
  async addSpecialOfferToUser(offer: SpecialOffer): Promise<void> {
    if (!(await this.network.checkOnline())) return;
    await this.feedback.showLoading(this.translate('OFFERS.claiming'), 'loading-trans');
    const failure = await this.claim(offer);
    void this.feedback.hideLoading();
    if (failure) this.tellFailure(failure);
  }

  tellFailure(failure: ErrorType): void {
    this.logger.error(failure, 'Offers Service: addSpecialOfferToUser()');
    void this.feedback.showToast(this.translate('TOAST.ERRORS.claimOffer'), { duration: 3000 });
  }

  private async claim(offer: SpecialOffer): Promise<ErrorType | null> {
    const user = await signedInUser(this.store);
    if (!user) return ErrorType.ERROR;
    const isLimitReached = await this.isDailyLimitReached(user.id!, offer);
    if (isFailure(isLimitReached)) return isLimitReached;
    if (isLimitReached) return this.refuseForToday(offer);
    if (await this.isHeld(offer)) return this.showHeld();

    const claim = newClaim(user.id!, offer);
    const written = await this.drafts.send([user.id, offer.id], (id) =>
      this.createOnce<ClaimedOffer>(createClaimedOfferMutation, { ...claim, id }, 'createClaimedOffer'),
    );
    if (isFailure(written)) return written;
    this.keep({ ...claim, id: written.id }, offer);
    return null;
  }

  /** Offers that may be claimed several times a day count all claims of the business, on every phone. */
  private async isDailyLimitReached(userId: string, offer: SpecialOffer): Promise<boolean | ErrorType> {
    const { id, publisherId, quantity } = offer;
    if (!quantity || quantity <= 1) return wasClaimedRecently(id!);
    const variables = {
      userId,
      createdAt: { between: [dayjs().startOf('day').valueOf(), dayjs().endOf('day').valueOf()] },
      filter: { publisherId: { eq: publisherId } },
      sortDirection: 'DESC',
    };
    const field = 'userClaimedOffersBetweenMonths';
    const claims = await this.ask<PagedList<ClaimedOffer>>(listClaimedOffersByDateQuery, variables, field, 'user');
    return isFailure(claims) ? claims : claims.items.length >= quantity;
  }

  private refuseForToday({ quantity }: SpecialOffer): null {
    const amount = `${quantity || 1} times`;
    if ((quantity ?? 0) >= 0) void this.feedback.showToast(this.translate('TOAST.oneOfferDailyMax', { amount }));
    return null;
  }

  private async isHeld({ id }: SpecialOffer): Promise<boolean> {
    if (!this.store.getList('userOffers')) await this.users.getUserOffers();
    return !!this.store.getList('userOffers')?.items.some(({ offerId }) => offerId === id);
  }

  private showHeld(): null {
    void this.feedback.showToast(this.translate('TOAST.oneOfferInUserOffersMax'), { duration: 2500 });
    void this.navigation.navigateForward(claimsPage);
    return null;
  }

  private keep(claim: ClaimedOffer, offer: SpecialOffer): void {
    this.store.addToList('userOffers', { ...claim, offer, ...whereToUse(offer) }, true);
    this.store.updateCounter('offers', 1);
    void rememberClaim(offer);
    void this.feedback.showToast('Offer was saved to your offers page. Ready to redeem!', {
      duration: 3000,
      header: "It's yours!",
      route: [claimsPage],
    });
    void this.navigation.navigateForward(claimsPage);
  }
}

function newClaim(userId: string, { id, entityId, publisherId }: SpecialOffer): ClaimedOffer {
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
  if (!entity) {
    return { publisher: publisher && { id: publisher.id, businessName: publisher.businessName, logo: publisher.logo } };
  }
  const { id, title, logo, location } = entity;
  return { entity: { id, title, logo, location } };
}
