import { Component, input } from '@angular/core';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';

/** Points that a business has sent. */
@Component({
  selector: 'reward-points-modal',
  imports: [SharedModule, ModalHeader],
  template: `
    <modal-header title="" />
    <ion-content />
  `,
})
export class RewardPointsModalComponent {
  readonly points = input<number | string>();
  readonly businessName = input<string>();
  readonly loyaltyCardId = input<string>();
  readonly message = input<string>();
  /** The key of the business's own picture. */
  readonly logo = input<string>();
}
