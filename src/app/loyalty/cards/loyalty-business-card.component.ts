/*
 * Draws one card as a single button and emits that card when it is tapped. Everything visible is
 * computed from the card input, so a new card object updates balance, colours and logo together.
 */
import { Component, computed, input, output } from '@angular/core';
import type { LoyaltyCard } from 'app/api/models/loyalty-card';
import { pictureAddress } from 'app/shared/media/media-address';
import { SharedModule } from 'app/shared/shared.module';
import { tileColours } from '../card-colours';

/** A loyalty card in the list, with its business and its points. */
@Component({
  selector: 'loyalty-business-card',
  imports: [SharedModule],
  template: `
    <button
      [style.--card]="colours().card"
      [style.--tint]="colours().tint"
      [style.--text]="colours().text"
      (click)="onCardSelected.emit(card())"
    >
      <img-fade [src]="logo()" fallback="assets/logo/bg-logo.png" />
      <span class="balance">
        <strong>{{ points() | number }}</strong>
        {{ (points() === 1 ? 'LOYALTY.zelkPoint' : 'LOYALTY.zelkPoints') | translate }}
      </span>
      <span class="business">{{ card().publisher?.businessName }}</span>
    </button>
  `,
  styleUrl: './loyalty-business-card.component.scss',
})
export class LoyaltyBusinessCardComponent {
  readonly card = input.required<LoyaltyCard>();

  readonly onCardSelected = output<LoyaltyCard>();

  /**
   * A missing balance counts as 0, and so does a negative one: -20 is shown as 0. The template
   * also uses this value to choose between singular and plural.
   */
  protected readonly points = computed(() => Math.max(this.card().totalSpendablePoints ?? 0, 0));
  /**
   * Undefined if the business or its configuration is missing; the colours and the logo then have
   * to cope without a value.
   */
  private readonly config = computed(() => this.card().publisher?.config?.loyaltyConfig);
  protected readonly colours = computed(() => tileColours(this.config()?.color));
  protected readonly logo = computed(() => pictureAddress(this.config()?.listLogo, 'loyalty', 200));
}
