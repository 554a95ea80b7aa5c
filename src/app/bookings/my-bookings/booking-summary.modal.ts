import { Component, computed, inject, input } from '@angular/core';
import { RecordStatus } from 'app/api/enums/app-enums';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { injectSending } from 'app/shared/sending';
import { SharedModule } from 'app/shared/shared.module';
import { TableService } from '../table.service';
import { VenueBookingsService } from '../venue-bookings.service';
import { type BookingEntry, isTable } from './booking-entry';
import { TableSummary } from './summary/table-summary.component';
import { VenueSummary } from './summary/venue-summary.component';

/** One booking in full, to cancel or to remove. Answers true when it has been deleted. */
@Component({
  selector: 'booking-summary',
  imports: [SharedModule, ModalHeader, TableSummary, VenueSummary],
  template: `
    <modal-header [title]="'BOOKING.bookingSummaryTitle' | translate" [busy]="isSending()" />
    <ion-content>
      @let entry = booking();
      @if (isTable(entry)) {
        <table-summary class="page-column" [request]="entry" />
      } @else {
        <venue-summary class="page-column" [booking]="entry" />
      }
    </ion-content>
    <ion-footer class="ion-no-border button-footer">
      <ion-button
        expand="block"
        fill="outline"
        color="danger"
        [disabled]="isSending()"
        ionClick
        (debounceClick)="giveUp()"
      >
        @if (isSending()) {
          <ion-spinner [attr.aria-label]="'COMMON.loading' | translate" />
        } @else {
          {{
            (isDeclined() ? 'PROFILE.MY-BOOKINGS.deleteBtn' : 'PROFILE.MY-BOOKINGS.cancelBtn') | translate | titleCase
          }}
        }
      </ion-button>
    </ion-footer>
  `,
})
export class BookingSummaryComponent {
  declare readonly answer: boolean;

  private readonly bookings = inject(VenueBookingsService);
  private readonly sending = injectSending();
  private readonly tables = inject(TableService);

  readonly booking = input.required<BookingEntry>();

  protected readonly isTable = isTable;
  protected readonly isDeclined = computed(() => this.booking().status === RecordStatus.INACTIVE);
  protected readonly isSending = this.sending.isSending;

  /** Closes also when the user thinks better of it. */
  protected async giveUp(): Promise<void> {
    const isDeleted = await this.sending.send(() => this.cancelOrRemove(this.booking()));
    if (isDeleted !== undefined) void this.sending.close(isDeleted);
  }

  /** A booking that was declined needs no question. */
  private cancelOrRemove(entry: BookingEntry): Promise<boolean> {
    if (isTable(entry)) return this.isDeclined() ? this.tables.removeTable(entry) : this.tables.cancelBooking(entry);
    return this.isDeclined() ? this.bookings.deleteBooking(entry) : this.bookings.cancelBooking(entry);
  }
}
