import { Component, input, output } from '@angular/core';
import type { SpecialOffer } from 'app/api/models/offer';
import { SharedModule } from 'app/shared/shared.module';

/** Offers as picture cards: one as wide as the page, or a row of them to swipe along. */
@Component({
  selector: 'offers-slider',
  imports: [SharedModule],
  template: `
    @for (offer of offers(); track offer.id) {
      <button type="button" class="shimmer" (click)="onOpenOffer.emit(offer)">
        <img-fade [src]="offer.images?.[0] | s3Img: 'offers' : 400" fallback="assets/image/feature-placeholder.jpg" />
        <span class="picture-text">
          <strong>{{ offer.title | truncate: [35] }}</strong>
        </span>
      </button>
    }
  `,
  host: { class: 'picture-row' },
})
export class OffersSliderComponent {
  readonly offers = input<SpecialOffer[] | null>();
  /** "SHARE" for what further invitations unlock. */
  readonly type = input<string>();

  readonly onOpenOffer = output<SpecialOffer>();
}
