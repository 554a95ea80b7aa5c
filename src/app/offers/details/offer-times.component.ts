import { Component, input } from '@angular/core';
import type { SpecialOffer } from 'app/api/models/offer';
import { SharedModule } from 'app/shared/shared.module';

/** Shows the days and the hours of an offer, if it has any. */
@Component({
  selector: 'offer-times',
  imports: [SharedModule],
  template: `
    @let times = offer();
    @if (times.daysAvailable?.length) {
      <p class="days" [style.--venue]="colour()">
        {{ 'OFFERS.AVAILABILITY.daysLine' | translate: { days: times.daysAvailable | dayOfWeek } }}
      </p>
    }
    @if (times.startTime) {
      <p>
        {{ 'OFFERS.AVAILABILITY.hoursLine' | translate: { start: times.startTime, end: times.endTime || '00:00' } }}
      </p>
    }
  `,
  styleUrl: './offer-text.scss',
  styles: `
    /* Mixes the venue's colour with the text colour, so that it is legible on light and dark pages. */
    .days {
      color: color-mix(in srgb, var(--venue, var(--ion-text-color)) 45%, var(--ion-text-color));
      font-weight: 600;
    }
  `,
})
export class OfferTimes {
  readonly offer = input.required<SpecialOffer>();
  /** The venue's colour, in which the days are written. */
  readonly colour = input<string | null>();
}
