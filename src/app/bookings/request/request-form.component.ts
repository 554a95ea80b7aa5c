import { Component, input } from '@angular/core';
import type { Entity } from 'app/api/models/entity';
import type { WantedBooking } from '../wanted-booking';

/** Asks a venue for a booking: people, day, one of its times and wishes, then a summary. */
@Component({
  selector: 'request-form',
  template: ``,
})
export class RequestForm {
  readonly venue = input.required<Entity>();
  readonly wanted = input.required<WantedBooking>();
  /** The venue with all that the request needs. */
  readonly whole = input.required<() => Promise<Entity>>();
}
