import { Component } from '@angular/core';
import { SharedModule } from 'app/shared/shared.module';

/** The user's own lists, and those of others that they saved. */
@Component({
  selector: 'saved-items',
  imports: [SharedModule],
  template: ``,
})
export class SavedItemsPage {}
