import { Component, input } from '@angular/core';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';

@Component({
  selector: 'app-feedback-form',
  imports: [SharedModule, ModalHeader],
  template: `<modal-header title="Leave Us Feedback" />`,
})
export class AppFeedbackFormComponent {
  readonly recommendForm = input(false);
  readonly title = input('Leave Us Feedback');
}
