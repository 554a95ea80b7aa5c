import { Component, output } from '@angular/core';
import { SharedModule } from 'app/shared/shared.module';

/** Invites the user to link a payment card. */
@Component({
  selector: 'add-card',
  imports: [SharedModule],
  template: `<ion-button expand="block" (click)="openCardModal.emit()"> Link a Card </ion-button>`,
})
export class AddCardComponent {
  /** A signed-in user who is online wants to link one. */
  readonly openCardModal = output();
}
