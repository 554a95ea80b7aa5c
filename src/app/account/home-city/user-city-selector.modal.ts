import { Component, input } from '@angular/core';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';

@Component({
  selector: 'user-city-selector',
  imports: [SharedModule, ModalHeader],
  template: `<modal-header title="Select A City" />`,
})
export class UserCitySelectorComponent {
  readonly selected = input<string | null>();
}
