import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, input, output } from '@angular/core';
import type { SpecialOffer } from 'app/api/models/offer';
import { SharedModule } from 'app/shared/shared.module';
import { offerChips } from './offer-chips';

/** Shows offers as picture cards. A single card is as wide as the page, several cards form a row to swipe along. */
@Component({
  selector: 'offers-slider',
  imports: [SharedModule, NgTemplateOutlet],
  template: `
    @for (card of cards(); track card.offer.id) {
      <ng-template #content>
        <img-fade
          [src]="(card.offer.images?.[0] | s3Img: 'offers' : 400) ?? 'assets/image/feature-placeholder.jpg'"
          [fallback]="$count === 1 ? 'assets/image/offers-0.jpg' : 'assets/image/feature-placeholder.jpg'"
        />
        <span class="picture-text">
          <strong>{{ card.offer.title | truncate: [35] }}</strong>
        </span>
        <span class="chips">
          @for (chip of card.chips; track chip) {
            <ion-badge color="light">{{ chip }}</ion-badge>
          }
        </span>
      </ng-template>
      @if (type() === 'SHARE') {
        <div class="shimmer" [class.locked]="!$first"><ng-container [ngTemplateOutlet]="content" /></div>
      } @else {
        <button type="button" class="shimmer" (click)="onOpenOffer.emit(card.offer)">
          <ng-container [ngTemplateOutlet]="content" />
        </button>
      }
    }
  `,
  styleUrl: './offers-slider.component.scss',
  host: { class: 'picture-row' },
})
export class OffersSliderComponent {
  readonly offers = input<SpecialOffer[] | null>();
  /** The type of the offers. "SHARE" stands for rewards for inviting friends: a tap on their cards opens nothing. */
  readonly type = input<string>();

  readonly onOpenOffer = output<SpecialOffer>();

  protected readonly cards = computed(() => this.offers()?.map((offer) => ({ offer, chips: offerChips(offer) })));
}
