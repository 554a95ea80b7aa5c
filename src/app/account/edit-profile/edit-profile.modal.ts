import { Component } from '@angular/core';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';

@Component({
  selector: 'edit-profile',
  imports: [SharedModule, ModalHeader],
  template: `<modal-header title="Edit Profile" />`,
})
export class EditProfileComponent {}
