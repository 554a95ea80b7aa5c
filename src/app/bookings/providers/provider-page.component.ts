import { Component, input } from '@angular/core';
import type { Entity } from 'app/api/models/entity';
import type { WantedBooking } from '../wanted-booking';

/** The page on which an outside provider takes a venue's bookings, with what is wanted filled in. */
@Component({
  selector: 'provider-page',
  template: ``,
})
export class ProviderPage {
  readonly venue = input.required<Entity>();
  readonly wanted = input.required<WantedBooking>();
}
