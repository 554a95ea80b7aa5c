import {
  Component,
  type OnInit,
  type Signal,
  type WritableSignal,
  computed,
  inject,
  input,
  linkedSignal,
} from '@angular/core';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { SpecialOffer } from 'app/api/models/offer';
import { serverNow } from 'app/core/clock';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { CloseButton } from 'app/shared/buttons/close-button.component';
import { injectClose } from 'app/shared/close-modal';
import type { ColourTheme } from 'app/shared/colour-theme';
import { SharedModule } from 'app/shared/shared.module';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { recordOf } from 'app/shared/states/record-of';
import { hasEnded } from '../availability/has-ended';
import type { CardReward } from '../card-reward';
import { isClaimable } from '../is-claimable';
import { OffersService } from '../offers.service';
import { AvailableNext } from './available-next.component';
import { DayBar } from './day-bar.component';
import { howToUse } from './how-to-use';
import { OfferHeader } from './offer-header.component';
import { OfferSteps } from './offer-steps.component';
import { OfferTimes } from './offer-times.component';
import { OfferVenues } from './offer-venues.component';

/** Shows one offer in full. The result is "CLAIM_REWARD" if the user wants to claim it. */
@Component({
  selector: 'offer',
  imports: [
    SharedModule,
    AvailableNext,
    CloseButton,
    DayBar,
    ErrorTypeComponent,
    OfferHeader,
    OfferSteps,
    OfferTimes,
    OfferVenues,
  ],
  templateUrl: './offer.modal.html',
  styleUrls: ['./offer-text.scss', './offer.modal.scss'],
})
export class OfferModalComponent implements OnInit {
  declare readonly answer: 'CLAIM_REWARD';

  private readonly feedback = inject(FeedbackService);
  private readonly offers = inject(OffersService);
  protected readonly close = injectClose();

  readonly offer = input<SpecialOffer>();
  /** The id of the offer to load, given instead of `offer`. */
  readonly offerId = input<string>();
  /**
   * A reward of a loyalty card. It is a signal, because its price or the user's points may change while the modal is
   * open.
   */
  readonly reward = input<Signal<CardReward>>();
  /**
   * The version of the offer that the user saw when claiming it; set by the modal. The caller needs this version,
   * because the offer may change while the modal is open or closing.
   */
  readonly seen = input<WritableSignal<SpecialOffer | null>>();
  readonly colourTheme = input<ColourTheme | null>();

  protected readonly shown = linkedSignal(() => this.reward()?.().offer ?? this.offer() ?? null);
  protected readonly record = recordOf((isAgain) => this.load(isAgain), {
    shown: this.shown,
    leave: () => this.leave(),
  });
  protected readonly steps = computed(() => [translate('OFFERS.STEPS.claim'), ...howToUse(this.shown()!)]);
  /** A short text on why the user can't claim the offer in this modal; null if the user can. */
  protected readonly missing = computed(() => {
    const reward = this.reward()?.();
    if (reward) return reward.missing;
    const offer = this.shown()!;
    if (hasEnded(offer, serverNow())) return translate('OFFERS.gone');
    return isClaimable(offer) ? null : translate(`OFFERS.EARNED.${offer.type}`);
  });

  ngOnInit(): void {
    if (this.offerId() || this.offer()) void this.record.read();
    else if (!this.reward()) void this.close();
  }

  protected claim(): void {
    this.seen()?.set(this.shown());
    void this.close('CLAIM_REWARD');
  }

  /**
   * If there is an `offer` input, the first call returns it without a request. Later calls load the offer, and keep
   * those details of the input that the response lacks.
   */
  private async load(isAgain: boolean): Promise<SpecialOffer | null | ErrorType> {
    const known = this.offer();
    if (known && !isAgain) return known;
    const offer = await this.offers.getSpecialById(this.offerId() ?? known!.id!);
    return isFailure(offer) || !offer ? offer : { ...known, ...offer };
  }

  private leave(): void {
    const options = { duration: 3000, header: translate('OFFERS.goneTitle') };
    void this.feedback.showToast(translate('OFFERS.gone'), options);
    void this.close();
  }
}
