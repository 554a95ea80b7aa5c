import { Component } from '@angular/core';
import { SharedModule } from 'app/shared/shared.module';

/** Finds a venue for a list. */
@Component({
  selector: 'venue-search-modal',
  imports: [SharedModule],
  template: ``,
})
export class VenueSearchModalComponent {}
