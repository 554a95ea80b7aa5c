import { Component, input } from '@angular/core';
import type { LoyaltyTier } from 'app/api/models/loyalty-card';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';

/** The tiers of a business, and which of them the user has reached. */
@Component({
  selector: 'loyalty-tiers-modal',
  imports: [SharedModule, ModalHeader],
  template: `
    <modal-header title="Reward Levels" />
    <ion-content />
  `,
})
export class LoyaltyTiersModalComponent {
  readonly tiers = input<LoyaltyTier[]>([]);
  readonly currentTier = input<LoyaltyTier | null>();
}
