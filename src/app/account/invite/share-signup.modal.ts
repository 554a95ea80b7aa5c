import { Component } from '@angular/core';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';

@Component({
  selector: 'share-signup-modal',
  imports: [SharedModule, ModalHeader],
  template: `<modal-header title="Share to earn" />`,
})
export class ShareSignupModalComponent {}
