import { Component, input } from '@angular/core';
import type { SpecialOffer } from 'app/api/models/offer';
import type { ColourTheme } from 'app/shared/colour-theme';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';

/** One offer in full. Answers "CLAIM_REWARD" when the user wants it. */
@Component({
  selector: 'offer',
  imports: [ModalHeader],
  template: `<modal-header icon="arrow-down" />`,
})
export class OfferModalComponent {
  readonly offer = input<SpecialOffer>();
  /** In place of the offer, which is then read. */
  readonly offerId = input<string>();
  /** It can't be claimed here. */
  readonly viewOnly = input(false);
  readonly colourTheme = input<ColourTheme | null>();
}
