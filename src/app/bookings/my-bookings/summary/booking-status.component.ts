/*
 * Turns a booking into one coloured status row. `bookingState` supplies the icon, the colour and
 * the default sentence, which the venue's own words replace if it declined with a reason. A status
 * without a state renders nothing.
 */
import { Component, computed, input } from '@angular/core';
import { RecordStatus } from 'app/api/enums/app-enums';
import { SharedModule } from 'app/shared/shared.module';
import type { BookingEntry } from '../booking-entry';
import { bookingState } from '../booking-states';
import { SummaryRow } from './summary-row.component';

/** Shows whether the booking is confirmed, with an icon, a text and a colour. */
@Component({
  selector: 'booking-status',
  imports: [SharedModule, SummaryRow],
  template: `
    @if (state(); as state) {
      <summary-row [title]="'BOOKING.statusTitle' | translate" [icon]="state.icon" [class]="'ion-color-' + state.color">
        {{ answer() ?? (state.explanation | translate) }}
      </summary-row>
    }
  `,
  styles: `
    summary-row {
      padding: var(--zelk-space-4);
      border-radius: var(--zelk-radius);
      background: rgba(var(--ion-color-base-rgb), 0.16);
      --row-text: var(--ion-text-color);
    }
  `,
})
export class BookingStatus {
  readonly booking = input.required<BookingEntry>();

  protected readonly state = computed(() => bookingState(this.booking()));
  /** The venue's reason for declining; null if it gave none. */
  protected readonly answer = computed(() => {
    // Table requests may lack `venueNotes`, hence the `in` check. Empty notes count as no reason.
    // For example, an inactive booking at Salt with the notes "We are full" gives "Salt: We are
    // full".
    const booking = this.booking();
    const isAnswered = booking.status === RecordStatus.INACTIVE && 'venueNotes' in booking && booking.venueNotes;
    return isAnswered ? `${booking.entityTitle}: ${booking.venueNotes}` : null;
  });
}
