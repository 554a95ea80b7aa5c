/*
 * Takes one prepared row of the booking list and derives from its entry the state to show and
 * whether the user can give it up.
 */
import { Component, computed, input, output } from '@angular/core';
import { RemovableRow } from 'app/shared/lists/removable-row.component';
import { SharedModule } from 'app/shared/shared.module';
import { PeoplePipe } from '../people.pipe';
import type { BookingEntry } from './booking-entry';
import type { BookingRow } from './booking-rows';
import { bookingState, canGiveUp } from './booking-states';

/** A row of the list of bookings. */
@Component({
  selector: 'booking-row',
  imports: [SharedModule, PeoplePipe, RemovableRow],
  templateUrl: './booking-row.component.html',
  styleUrls: ['../../shared/lists/row.scss', './booking-row.component.scss'],
})
export class BookingRowComponent {
  readonly row = input.required<BookingRow>();

  /**
   * Both outputs hand over the entry, not the row, so the parent gets the original booking or
   * table request without the texts derived for display.
   */
  readonly opened = output<BookingEntry>();
  readonly removed = output<BookingEntry>();

  /**
   * Recomputed when `row` gets a new object. Changing an entry in place would go unnoticed here.
   */
  protected readonly state = computed(() => bookingState(this.row().entry));
  protected readonly canGiveUp = computed(() => canGiveUp(this.row().entry));
}
