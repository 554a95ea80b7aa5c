import { Component, DestroyRef, type OnInit, computed, inject, input, linkedSignal } from '@angular/core';
import { ErrorType, isFailure } from 'app/api/error-type';
import type { SpecialOffer } from 'app/api/models/offer';
import { injectTranslate } from 'app/core/language/translate';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { CloseButton } from 'app/shared/buttons/close-button.component';
import { injectClose } from 'app/shared/close-modal';
import type { ColourTheme } from 'app/shared/colour-theme';
import { SharedModule } from 'app/shared/shared.module';
import { isClaimable } from '../is-claimable';
import { OffersService } from '../offers.service';
import { AvailableNext } from './available-next.component';
import { DayBar } from './day-bar.component';
import { howToUse } from './how-to-use';
import { OfferHeader } from './offer-header.component';
import { OfferSteps } from './offer-steps.component';
import { OfferTimes } from './offer-times.component';

/** One offer in full. Answers "CLAIM_REWARD" when the user wants it. */
@Component({
  selector: 'offer',
  imports: [SharedModule, AvailableNext, CloseButton, DayBar, OfferHeader, OfferSteps, OfferTimes],
  templateUrl: './offer.modal.html',
  styleUrls: ['./offer-text.scss', './offer.modal.scss'],
})
export class OfferModalComponent implements OnInit {
  declare readonly answer: 'CLAIM_REWARD';

  private readonly destroyRef = inject(DestroyRef);
  private readonly feedback = inject(FeedbackService);
  private readonly offers = inject(OffersService);
  private readonly translate = injectTranslate();
  protected readonly close = injectClose();

  readonly offer = input<SpecialOffer>();
  /** In place of the offer, which is then read. */
  readonly offerId = input<string>();
  /** It can't be claimed here. */
  readonly viewOnly = input(false);
  readonly colourTheme = input<ColourTheme | null>();

  protected readonly shown = linkedSignal(() => this.offer());
  protected readonly steps = computed(() => ['Claim the reward', ...howToUse(this.shown()!)]);
  /** Whoever hands an offer over knows whether it can be claimed. */
  protected readonly canClaim = computed(() => !this.viewOnly() && (!!this.offer() || isClaimable(this.shown()!)));

  async ngOnInit(): Promise<void> {
    const id = this.offerId();
    if (id) await this.load(id);
    else if (!this.offer()) await this.close();
  }

  private async load(id: string): Promise<void> {
    const offer = await this.offers.getSpecialById(id);
    if (this.destroyRef.destroyed) return;
    if (offer && !isFailure(offer)) return this.shown.set(offer);
    this.tellMissing(offer);
    await this.close();
  }

  private tellMissing(failure: ErrorType | null): void {
    if (failure === ErrorType.NETWORK) {
      const options = { duration: 5000, header: this.translate('MODALS.networkTitle') };
      void this.feedback.showToast(this.translate('MODALS.networkMessage'), options);
    } else {
      const options = { duration: 3000, header: 'Offer not available' };
      void this.feedback.showToast('This offer is no longer available!', options);
    }
  }
}
