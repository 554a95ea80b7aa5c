import { Component, computed, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import type { RefresherCustomEvent } from '@ionic/angular';
import type { ClaimedOffer } from 'app/api/models/offer';
import { showSavedList } from 'app/auth/collections/saved-list';
import { MyThings } from 'app/auth/my-things.component';
import { translate } from 'app/core/language/texts';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { injectReading } from 'app/shared/lists/reading';
import { injectRemovalOverlay } from 'app/shared/lists/removal-overlay';
import { LargeTitle } from 'app/shared/page/large-title.component';
import { injectTidyAddress } from 'app/shared/page/tab-address';
import { whenOnView } from 'app/shared/page/when-on-view';
import { SharedModule } from 'app/shared/shared.module';
import { EmojiStateComponent } from 'app/shared/states/emoji-state.component';
import { delayWhen, filter } from 'rxjs';
import { ClaimedOffersService } from '../claimed-offers.service';
import { claimToOpen } from '../claimed/open-claim';
import { claimState } from '../claimed/showing-time';
import { isUsedUp } from '../is-used-up';
import { ownClaims } from '../own-claims';
import { UserOfferCardComponent } from './user-offer-card.component';

/** Lists the user's claimed offers, except for those that were redeemed more than a day ago. */
@Component({
  selector: 'my-offers',
  imports: [SharedModule, EmojiStateComponent, LargeTitle, MyThings, UserOfferCardComponent],
  templateUrl: './my-offers.page.html',
  styleUrls: ['../../shared/lists/removal.scss', '../../shared/page/large-title.scss'],
})
export class MyOffersPage {
  private readonly claimedOffers = inject(ClaimedOffersService);
  private readonly feedback = inject(FeedbackService);
  private readonly store = inject(StoreService);

  protected readonly user = slot(this.store.object$('currentUser'));
  private readonly list = slot(this.store.list$('userOffers'));
  /**
   * The claimed offers to show. The list may have been saved on the device long ago, so leave out offers that were
   * redeemed more than a day ago.
   */
  protected readonly claims = computed(() => {
    const list = this.list();
    return list && { ...list, items: list.items.filter((claim) => !isUsedUp(claim)) };
  });

  private readonly read = injectReading(async () => {
    await showSavedList(this.store, 'userOffers', ownClaims.listed!);
    await this.claimedOffers.getUserOffers();
  });
  private readonly removal = injectRemovalOverlay('OFFERS.removing');

  constructor() {
    this.openWanted();
  }

  protected ionViewWillEnter(): void {
    this.store.capCounter('offers', 0);
    void this.read();
  }

  protected refresh({ target }: RefresherCustomEvent): void {
    this.store.setList('userOffers', null);
    void target.complete();
    void this.read();
  }

  /** Loads the next page. If the first page has failed, loads the first page again. */
  protected loadMore(): void {
    void (this.list()?.nextToken ? this.claimedOffers.getUserOffers(true) : this.read());
  }

  protected openOfferModal(claim: ClaimedOffer): void {
    void this.feedback.openModal('user-offer-page', claimToOpen(claim));
  }

  protected removeOffer(claim: ClaimedOffer): Promise<void> {
    return this.removal(
      () => this.claimedOffers.deleteClaimedOffer(claim),
      () => this.isRemovalWanted(claim),
    );
  }

  /** Whether to remove the claimed offer. Asks the user, unless the offer has expired and is of no more use. */
  private async isRemovalWanted(claim: ClaimedOffer): Promise<boolean> {
    if (claimState(claim) === 'void') return true;
    const text = (name: string) => translate(`PROFILE.MY-OFFERS.ALERTS.REMOVE.${name}`);
    const buttons = ['COMMON.yes', 'COMMON.no'].map((key) => translate(key));
    return this.feedback.presentYesNoAlert(text('title'), text('message'), buttons);
  }

  /**
   * Opens the claimed offer whose id is in the page's URL, for example after a tap on a notification. A guest has to
   * sign in first.
   */
  private openWanted(): void {
    const tidyAddress = injectTidyAddress('id', 'type', 'businessName', 'message');
    inject(ActivatedRoute)
      .queryParams.pipe(
        filter(({ id }) => !!id),
        delayWhen(() => this.store.key$('authenticated').pipe(filter(Boolean))),
        whenOnView(),
        takeUntilDestroyed(),
      )
      .subscribe(({ id }) => {
        tidyAddress({ id });
        this.openOfferModal({ id });
        // The user may have tapped a notification about a gift from a business. The gift isn't in the visible list yet:
        // reload the list.
        this.ionViewWillEnter();
      });
  }
}
