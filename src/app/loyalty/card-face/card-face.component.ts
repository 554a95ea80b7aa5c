/*
 * Draws the front of a card in colours and with a logo that both depend on the configuration and
 * the tier. The host element gets the colours as styles, and `--card` passes the base colour on to
 * the styles of the content inside.
 */
import { Component, computed, input } from '@angular/core';
import type { LoyaltyConfig, LoyaltyTier } from 'app/api/models/loyalty-card';
import { pictureAddress } from 'app/shared/media/media-address';
import { SharedModule } from 'app/shared/shared.module';
import { faceColours } from '../card-colours';

/**
 * The front of a loyalty card. Shows the element's content on the card. Content with the attribute `corner` appears
 * beside the logo.
 */
@Component({
  selector: 'card-face',
  imports: [SharedModule],
  template: `
    <div class="top">
      <img-fade [class.own]="!logo()" [src]="logo()" fallback="assets/logo/bg-logo.png" />
      <ng-content select="[corner]" />
    </div>
    <ng-content />
  `,
  styleUrl: './card-face.component.scss',
  host: {
    '[style.--card]': 'colours().base',
    '[style.background]': 'colours().background',
    '[style.color]': 'colours().text',
  },
})
export class CardFaceComponent {
  readonly config = input<LoyaltyConfig | null>();
  readonly tier = input<LoyaltyTier | null>(null);

  /**
   * The tier's logo wins over the business's, and an empty one counts as missing. If neither gives
   * an address, the template adds the class `own` and has the fallback image.
   */
  protected readonly logo = computed(() => pictureAddress(this.tier()?.logo || this.config()?.logo, 'loyalty', 100));
  protected readonly colours = computed(() => faceColours(this.config(), this.tier()));
}
