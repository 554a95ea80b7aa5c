import { Component, DestroyRef, type OnInit, computed, inject, input, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { ClaimedOffer } from 'app/api/models/offer';
import { UserCollectionsService } from 'app/auth/collections/user-collections.service';
import { injectRetry } from 'app/core/network/retry';
import { StoreService } from 'app/core/store/store.service';
import { ClaimedOffersService } from 'app/offers/claimed-offers.service';
import { isUsedUp } from 'app/offers/is-used-up';
import { ownClaims } from 'app/offers/own-claims';
import { injectClose } from 'app/shared/close-modal';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';

/** Shows a reward that a business has given to the user. */
@Component({
  selector: 'reward-gift-modal',
  imports: [SharedModule, ErrorTypeComponent, ModalHeader],
  templateUrl: './reward-gift.modal.html',
  styleUrl: '../../../shared/modals/moment.scss',
})
export class RewardGiftModalComponent implements OnInit {
  private readonly claims = inject(ClaimedOffersService);
  private readonly collections = inject(UserCollectionsService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly navigation = inject(NavController);
  private readonly store = inject(StoreService);
  private readonly close = injectClose();

  /** The id of the gift in the user's list of claimed offers. */
  readonly rewardId = input.required<string>();
  readonly businessName = input<string>();
  readonly message = input<string>();
  /**
   * Whether the modal was opened by a link, not by a push notification. After a push notification, the gift may already
   * be counted as a new offer on the account page, and must not be counted twice.
   */
  readonly isFromLink = input(false);

  protected readonly claim = signal<ClaimedOffer | null>(null);
  protected readonly failure = signal<ErrorType | 'GONE' | null>(null);
  protected readonly names = computed(() => ({
    businessName: this.businessName() || this.claim()?.publisher?.businessName || 'Zelk Trovane',
    name: this.claim()?.offer?.title ?? '',
  }));

  private readonly retryLater = injectRetry(() => this.failure() && this.load());

  ngOnInit(): void {
    void this.load();
  }

  protected readAgain(): void {
    this.failure.set(null);
    void this.load();
  }

  private async load(): Promise<void> {
    const claim = await this.claims.getClaimedOffer(this.rewardId());
    // The automatic retry and a tap on "Try Again" can both load the gift: ignore the second response.
    if (this.claim()) return;
    this.failure.set(isFailure(claim) ? claim : null);
    if (isFailure(claim)) this.retryLater(claim);
    else if (!claim?.offer || isUsedUp(claim)) this.failure.set('GONE');
    else {
      this.claim.set(claim);
      // Add the gift to the user's claimed offers, since their list may be visible below this modal.
      this.collections.add(ownClaims, claim);
      // Count the gift as a new offer on the account page. But if the user has closed the modal meanwhile, the gift may
      // no longer be new: the user may already see it in the list of claimed offers.
      if (!this.destroyRef.destroyed) this.store.updateCounter('offers', 1, !this.isFromLink());
    }
  }

  protected async go(): Promise<void> {
    if (!(await this.close())) return;
    void this.navigation.navigateForward('tabs/tabs/account/offers');
  }
}
