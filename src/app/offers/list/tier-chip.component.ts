/*
 * Shows a tier's title in a badge whose background and text colour are computed from the tier. If
 * the tier has no valid colour, neither style is set and the badge keeps its usual look.
 */
import { Component, computed, input } from '@angular/core';
import type { LoyaltyTier } from 'app/api/models/loyalty-card';
import { SharedModule } from 'app/shared/shared.module';
import { tierColours } from './tier-colours';

/** The loyalty tier that unlocks an offer, in the tier's colour. */
@Component({
  selector: 'tier-chip',
  imports: [SharedModule],
  template: `
    <ion-badge [style.--background]="colours()?.ground" [style.--color]="colours()?.text">{{ tier().title }}</ion-badge>
  `,
  styles: `
    ion-badge {
      white-space: normal;
    }
  `,
})
export class TierChipComponent {
  readonly tier = input.required<LoyaltyTier>();

  protected readonly colours = computed(() => tierColours(this.tier()));
}
