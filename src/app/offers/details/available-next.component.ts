/*
 * Renders one row: a label, and the next date in bold. Both come from a single result of the
 * `offerNextAvailable` pipe, so they can't disagree. Without a next date, the row says today, and
 * the colour changes if the offer is available now.
 */
import { Component, input } from '@angular/core';
import type { SpecialOffer } from 'app/api/models/offer';
import { serverNow } from 'app/core/clock';
import { SharedModule } from 'app/shared/shared.module';
import { OfferNextAvailablePipe } from '../availability/offer-next-available.pipe';

/** Shows whether an offer can be used now or, if not, when next. */
@Component({
  selector: 'available-next',
  imports: [SharedModule, OfferNextAvailablePipe],
  template: `
    @let availability = offer() | offerNextAvailable: now();
    {{ (availability.isAvailable ? 'OFFERS.AVAILABILITY.now' : 'OFFERS.AVAILABILITY.next') | translate }}
    <strong [class.now]="availability.isAvailable">{{
      availability.nextDateAvailable ?? ('DISCOVER.today' | translate)
    }}</strong>
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      align-items: baseline;
      justify-content: space-between;
      gap: 0 var(--zelk-space-3);
      padding: var(--zelk-space-3) var(--zelk-space-4);
    }

    strong {
      color: var(--ion-color-secondary);
      font-size: var(--zelk-text-large);
      font-weight: 700;
    }

    .now {
      color: var(--zelk-success-text);
    }
  `,
  host: { class: 'raised' },
})
export class AvailableNext {
  readonly offer = input.required<SpecialOffer>();

  /**
   * Holds the function, not a time. The template calls it whenever it is checked, and a changed
   * time makes the pipe work out the availability again.
   */
  protected readonly now = serverNow;
}
