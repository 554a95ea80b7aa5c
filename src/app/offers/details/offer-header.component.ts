import { Component, computed, input } from '@angular/core';
import type { SpecialOffer } from 'app/api/models/offer';
import { injectStatusBarStyle } from 'app/core/utils/status-bar-style';
import { FormatAddressPipe } from 'app/location/directions/format-address.pipe';
import { DistanceToPipe } from 'app/location/distance-to.pipe';
import { SharedModule } from 'app/shared/shared.module';
import { offerHeadline, whereInBusiness } from './offer-headline';

/** Shows the picture of an offer, with its headline and where to use it. Projected content replaces these texts. */
@Component({
  selector: 'offer-header',
  imports: [SharedModule, DistanceToPipe, FormatAddressPipe],
  templateUrl: './offer-header.component.html',
  styleUrl: './offer-header.component.scss',
})
export class OfferHeader {
  readonly offer = input.required<SpecialOffer>();

  protected readonly headline = computed(() => offerHeadline(this.offer()));
  protected readonly isAmount = computed(() => /^(Discount|Money Off)$/.test(this.offer().rewardType ?? ''));
  protected readonly whereInBusiness = computed(() => whereInBusiness(this.offer()));

  /** The picture is behind the phone's status bar, so adapt the colour of the status bar's text. */
  constructor() {
    injectStatusBarStyle()(true);
  }
}
