import { Component, computed, input } from '@angular/core';
import { RecordStatus } from 'app/api/enums/app-enums';
import { SharedModule } from 'app/shared/shared.module';
import type { BookingEntry } from '../booking-entry';
import { SummaryRow } from './summary-row.component';

const looks: Partial<Record<RecordStatus, { icon: string; color: string; text: string }>> = {
  ACTIVE: { icon: 'checkmark-outline', color: 'success', text: 'BOOKING.STATUS.active' },
  PENDING: { icon: 'alarm-outline', color: 'warning', text: 'BOOKING.STATUS.pending' },
  INACTIVE: { icon: 'close-outline', color: 'danger', text: 'BOOKING.STATUS.inactive' },
};

/** Whether the booking is certain: told by its icon, its words and its colour. */
@Component({
  selector: 'booking-status',
  imports: [SharedModule, SummaryRow],
  template: `
    @if (look(); as look) {
      <summary-row title="Status Of Booking" [icon]="look.icon" [class]="'ion-color-' + look.color">
        {{ answer() ?? (look.text | translate) }}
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

  protected readonly look = computed(() => looks[this.booking().status!]);
  /** Why the venue has declined. */
  protected readonly answer = computed(() => {
    const booking = this.booking();
    const isAnswered = booking.status === RecordStatus.INACTIVE && 'venueNotes' in booking && booking.venueNotes;
    return isAnswered ? `${booking.entityTitle}: ${booking.venueNotes}` : null;
  });
}
