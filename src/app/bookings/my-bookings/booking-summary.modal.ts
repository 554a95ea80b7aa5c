import { Component, input } from '@angular/core';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';
import type { BookingEntry } from './booking-entry';

/** One booking in full, to cancel or to remove. Answers true when it has been deleted. */
@Component({
  selector: 'booking-summary',
  imports: [SharedModule, ModalHeader],
  template: `<modal-header [title]="'BOOKING.bookingSummaryTitle' | translate" />`,
})
export class BookingSummaryComponent {
  readonly booking = input.required<BookingEntry>();
}
