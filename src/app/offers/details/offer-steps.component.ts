import { Component, input } from '@angular/core';
import { SharedModule } from 'app/shared/shared.module';

/** The steps to get an offer, under the title "How to get it?" */
@Component({
  selector: 'offer-steps',
  imports: [SharedModule],
  template: `
    <h2>{{ 'OFFERS.STEPS.title' | translate }}</h2>
    <ul>
      @for (step of steps(); track $index) {
        <li><ion-icon name="checkmark-circle" color="success" aria-hidden="true" /> {{ step }}</li>
      }
    </ul>
  `,
  styleUrls: ['./offer-text.scss', './offer-steps.component.scss'],
})
export class OfferSteps {
  readonly steps = input.required<string[]>();
}
