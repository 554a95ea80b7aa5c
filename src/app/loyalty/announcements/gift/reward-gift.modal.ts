import { Component, input } from '@angular/core';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';

/** A reward that a business has sent. */
@Component({
  selector: 'reward-gift-modal',
  imports: [SharedModule, ModalHeader],
  template: `
    <modal-header title="" />
    <ion-content />
  `,
})
export class RewardGiftModalComponent {
  /** The id of the claim that the gift has become. */
  readonly rewardId = input.required<string>();
  readonly businessName = input<string>();
  readonly message = input<string>();
}
