import { Component, computed, input, output } from '@angular/core';
import type { IonItemSliding } from '@ionic/angular';
import type { RecordStatus } from 'app/api/enums/app-enums';
import { SharedModule } from 'app/shared/shared.module';
import { PeoplePipe } from '../people.pipe';
import type { BookingEntry } from './booking-entry';
import type { BookingRow } from './booking-rows';

const states: Partial<Record<RecordStatus, { text: string; icon: string; color: string }>> = {
  ACTIVE: { text: 'Confirmed', icon: 'checkmark-outline', color: 'success' },
  PENDING: { text: 'Pending', icon: 'alarm-outline', color: 'warning' },
  INACTIVE: { text: 'Declined', icon: 'close-outline', color: 'danger' },
};

/** A row of the list of bookings. */
@Component({
  selector: 'booking-row',
  imports: [SharedModule, PeoplePipe],
  templateUrl: './booking-row.component.html',
  styleUrls: ['../../shared/lists/row.scss', './booking-row.component.scss'],
})
export class BookingRowComponent {
  readonly row = input.required<BookingRow>();

  readonly opened = output<BookingEntry>();
  readonly removed = output<BookingEntry>();

  protected readonly state = computed(() => states[this.row().entry.status!]);

  protected remove(item: IonItemSliding): void {
    void item.close();
    this.removed.emit(this.row().entry);
  }
}
