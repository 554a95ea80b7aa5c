import { Component, input } from '@angular/core';
import { SharedModule } from 'app/shared/shared.module';

/** A list of places as others see it, as a page or a modal. */
@Component({
  selector: 'influencer-saved-places',
  imports: [SharedModule],
  template: ``,
})
export class InfluencerSavedPlacesPage {
  /** Of the list. */
  readonly id = input<string>();
  readonly isModal = input(false);
}
