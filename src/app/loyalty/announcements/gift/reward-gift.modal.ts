import { Component, type OnInit, computed, inject, input, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { isFailure } from 'app/api/error-type';
import type { ClaimedOffer } from 'app/api/models/offer';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { ClaimedOffersService } from 'app/offers/claimed-offers.service';
import { isUsedUp } from 'app/offers/is-used-up';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { injectSending } from 'app/shared/sending';
import { SharedModule } from 'app/shared/shared.module';

/** A reward that a business has sent. */
@Component({
  selector: 'reward-gift-modal',
  imports: [SharedModule, ModalHeader],
  templateUrl: './reward-gift.modal.html',
  styleUrl: '../../../shared/modals/moment.scss',
})
export class RewardGiftModalComponent implements OnInit {
  private readonly claims = inject(ClaimedOffersService);
  private readonly feedback = inject(FeedbackService);
  private readonly navigation = inject(NavController);
  private readonly store = inject(StoreService);
  private readonly close = injectSending().close;

  /** The id of the claim that the gift has become. */
  readonly rewardId = input.required<string>();
  readonly businessName = input<string>();
  readonly message = input<string>();

  protected readonly claim = signal<ClaimedOffer | null>(null);
  protected readonly names = computed(() => ({
    businessName: this.businessName() || this.claim()?.publisher?.businessName || 'Zelk Trovane',
    name: this.claim()?.offer?.title ?? '',
  }));

  async ngOnInit(): Promise<void> {
    const claim = await this.claims.getClaimedOffer(this.rewardId());
    if (isFailure(claim)) return this.close();
    if (!claim?.offer || isUsedUp(claim)) {
      this.takeBadgeBack();
      return this.close();
    }
    this.claim.set(claim);
    // It may be on view beneath, or once the user has gone there in the meantime.
    if (this.store.getList('userOffers')) this.store.addToList('userOffers', claim, true);
  }

  protected async go(): Promise<void> {
    if (!(await this.feedback.closeModal())) return; // a double tap is one
    void this.navigation.navigateForward('tabs/tabs/account/offers');
  }

  /** It came with the gift, and would lead to nothing. */
  private takeBadgeBack(): void {
    this.store.decrementCounter('offers', -1);
    this.store.capCounter('offers', Infinity);
  }
}
