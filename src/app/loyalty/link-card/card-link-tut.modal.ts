import { Component } from '@angular/core';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';

/** Tells in three slides how payments bring points. */
@Component({
  selector: 'card-link-tut-modal',
  imports: [SharedModule, ModalHeader],
  template: `
    <modal-header title="" />
    <ion-content />
  `,
})
export class CardLinkTutModalComponent {}
