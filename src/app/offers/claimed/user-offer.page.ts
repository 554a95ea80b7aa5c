import { Component, input } from '@angular/core';
import type { ClaimedOffer } from 'app/api/models/offer';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';

/** One claimed offer: how and where to use it, and the time in which to show it. Answers "OFFER_DELETED" after that. */
@Component({
  selector: 'user-offer-page',
  imports: [ModalHeader],
  template: `<modal-header icon="arrow-down" />`,
})
export class UserOfferPage {
  readonly userOffer = input<ClaimedOffer | null>();
  /** In place of the claim, which is then read. */
  readonly id = input<string | null>();
}
