/*
 * Renders one section per tier in the order received, with its threshold, description and
 * benefits. The section whose id equals that of the current tier gets a different heading and a
 * class. Each tier's colour is used twice: normalised as the background of its dot, and measured
 * to choose the class that can give the dot a border.
 */
import { Component, input } from '@angular/core';
import { TinyColor } from '@ctrl/tinycolor';
import type { LoyaltyTier } from 'app/api/models/loyalty-card';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';

/** Lists the tiers of a business, and marks the current tier of the user. */
@Component({
  selector: 'loyalty-tiers-modal',
  imports: [SharedModule, ModalHeader],
  template: `
    <modal-header [title]="'LOYALTY.tiersTitle' | translate" />
    <ion-content>
      @for (tier of tiers(); track $index) {
        @let isCurrent = !!tier.id && tier.id === currentTier()?.id;
        <section [class.current]="isCurrent">
          <span class="dot" [class]="nearestGround(tier.color)" [style.background]="hex(tier.color)"></span>
          <h2>{{ isCurrent ? ('LOYALTY.currentTier' | translate: { tier: tier.title }) : tier.title }}</h2>
          <p class="muted">
            {{ tier.pointsRequired ?? 0 | number }}
            {{ (tier.pointsRequired === 1 ? 'TRANSACTIONS.point' : 'TRANSACTIONS.points') | translate }}
          </p>
          @if (tier.desc) {
            <p>{{ tier.desc }}</p>
          }
          @if (tier.benefits?.length) {
            <h3>{{ 'LOYALTY.tierBenefits' | translate }}</h3>
            <ul>
              @for (benefit of tier.benefits; track $index) {
                <li>{{ benefit }}</li>
              }
            </ul>
          }
        </section>
      }
    </ion-content>
  `,
  styleUrl: './loyalty-tiers.modal.scss',
})
export class LoyaltyTiersModalComponent {
  readonly tiers = input<LoyaltyTier[]>([]);
  /**
   * Null or undefined marks no tier. The template also requires a tier to have an id; otherwise,
   * without a current tier, two undefined ids would match.
   */
  readonly currentTier = input<LoyaltyTier | null>();

  /**
   * Turns the notations that TinyColor understands into one six-digit form; any transparency is
   * dropped.
   */
  protected readonly hex = (color?: string | null) => new TinyColor(color ?? '').toHexString();
  /** The page colour on which a dot of the given colour needs a border to be visible. Null if it never needs one. */
  protected nearestGround(color?: string | null): 'white' | 'black' | null {
    // Luminance runs from 0 for black to 1 for white. #101b2d has about 0.01 and gives 'black';
    // #fffde7 has about 0.97 and gives null, since only pure white reaches 1. The result becomes a
    // class name of the dot.
    const luminance = new TinyColor(color ?? '').getLuminance();
    if (luminance < 0.05) return 'black';
    return luminance === 1 ? 'white' : null;
  }
}
