import { Component, input } from '@angular/core';
import type { LoyaltyCard } from 'app/api/models/loyalty-card';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';

/** A loyalty card to show to others, with what its tier brings. */
@Component({
  selector: 'virtual-loyalty-card-modal',
  imports: [SharedModule, ModalHeader],
  template: `
    <modal-header title="Your Loyalty Card" />
    <ion-content />
  `,
})
export class VirtualLoyaltyCardModalComponent {
  readonly loyaltyCard = input<LoyaltyCard>();
  /** In place of the card, which is then read. */
  readonly id = input<string>();
  readonly showBackButton = input(false);
}
