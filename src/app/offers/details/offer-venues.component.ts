/*
 * Reads the venues of an offer through OffersService and shows the list, a failure with a retry
 * button, or a waiting text. The record in `venues` holds that state, and both the constructor's
 * subscription and the retry button fill it through the same read. An empty result hides the whole
 * element, including its title.
 */
import { Component, computed, inject, input } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import type { SpecialOffer } from 'app/api/models/offer';
import { SharedModule } from 'app/shared/shared.module';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { recordOf } from 'app/shared/states/record-of';
import { OffersService } from '../offers.service';

/** Lists the venues to which an offer is limited. */
@Component({
  selector: 'offer-venues',
  imports: [SharedModule, ErrorTypeComponent],
  template: `
    <h2>{{ 'OFFERS.venues' | translate }}</h2>
    @if (venues.shown(); as found) {
      <ul>
        @for (venue of found; track venue.id) {
          <li>{{ venue.title }}</li>
        }
      </ul>
    } @else if (venues.failure(); as failure) {
      <error-type [errorType]="failure" [buttonText]="'COMMON.tryAgain' | translate" (errorEvent)="venues.read()" />
    } @else {
      <p class="muted">{{ 'OFFERS.fetchingVenues' | translate }}</p>
    }
  `,
  styleUrl: './offer-text.scss',
  styles: `
    /* Two columns keep a long list of venues short, so that the content below stays near. */
    ul {
      margin: 0;
      padding: 0;
      columns: 9rem 2;
      column-gap: var(--zelk-space-4);
      list-style: none;
    }

    li {
      padding-block: var(--zelk-space-1);
      break-inside: avoid;
      overflow-wrap: anywhere;
    }
  `,
  host: { '[hidden]': 'venues.shown()?.length === 0' },
})
export class OfferVenues {
  private readonly offers = inject(OffersService);

  readonly offer = input.required<SpecialOffer>();

  /**
   * The arrow function delays reading the required input, which has no value yet while the fields
   * are initialised.
   */
  protected readonly venues = recordOf(() => this.offers.getOfferEntities(this.offer()));

  /**
   * The first value is emitted too, so this also starts the first load. Both toObservable and
   * takeUntilDestroyed need the injection context that the constructor provides.
   */
  constructor() {
    // Load the venues again if the offer gets other venues while it is open.
    toObservable(computed(() => this.offer().availableEntities))
      .pipe(takeUntilDestroyed())
      .subscribe(() => void this.venues.read());
  }
}
