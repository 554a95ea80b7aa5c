import { Component } from '@angular/core';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';

@Component({
  selector: 'profile-completion-modal',
  imports: [SharedModule, ModalHeader],
  template: `<modal-header title="Complete Your Profile" />`,
})
export class ProfileCompletionModalComponent {}
