import { Component, input } from '@angular/core';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';

/** Explains one thing with a picture and a text. */
@Component({
  selector: 'reward-guide-modal',
  imports: [SharedModule, ModalHeader],
  template: `
    <modal-header title="Guide" />
    <ion-content />
  `,
})
export class RewardGuideModalComponent {
  /** The text's line breaks count; the picture is an illustration's name. */
  readonly options = input.required<{ title: string; content: string; image: string }>();
}
