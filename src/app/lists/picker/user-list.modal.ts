import { Component, input } from '@angular/core';
import { SharedModule } from 'app/shared/shared.module';

/** The user's lists: a venue is saved to one of them, or, without a venue, one is opened. */
@Component({
  selector: 'user-list-modal',
  imports: [SharedModule],
  template: ``,
})
export class UserListModalComponent {
  readonly entity = input<object>();
}
