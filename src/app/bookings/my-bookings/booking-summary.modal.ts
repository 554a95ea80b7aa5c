import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { injectSending } from 'app/shared/sending';
import { SharedModule } from 'app/shared/shared.module';
import { CancellationService } from '../cancellation.service';
import { type BookingEntry, isTable } from './booking-entry';
import { bookingState } from './booking-states';
import { TableSummary } from './summary/table-summary.component';
import { VenueSummary } from './summary/venue-summary.component';

/** One booking in full, to cancel or to remove. Answers true when it has been deleted. */
@Component({
  selector: 'booking-summary',
  imports: [SharedModule, ModalHeader, TableSummary, VenueSummary],
  template: `
    <modal-header [title]="'BOOKING.bookingSummaryTitle' | translate" [busy]="isSending()" />
    <ion-content>
      @let entry = this.entry();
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
          {{ (isOff() ? 'PROFILE.MY-BOOKINGS.deleteBtn' : 'PROFILE.MY-BOOKINGS.cancelBtn') | translate }}
        }
      </ion-button>
    </ion-footer>
  `,
})
export class BookingSummaryComponent {
  declare readonly answer: boolean;

  private readonly cancellation = inject(CancellationService);
  private readonly sending = injectSending();
  private readonly store = inject(StoreService);

  readonly booking = input.required<BookingEntry>();

  private readonly lists = [slot(this.store.list$('userBookings')), slot(this.store.list$('userTables'))];
  /** The booking as it stands now: the venue may answer while the user looks at it. */
  protected readonly entry = linkedSignal<BookingEntry | undefined, BookingEntry>({
    source: () =>
      this.lists.flatMap<BookingEntry>((list) => list()?.items ?? []).find(({ id }) => id === this.booking().id),
    computation: (listed, last) => ({ ...(last?.value ?? this.booking()), ...listed }) as BookingEntry,
  });

  protected readonly isTable = isTable;
  protected readonly isOff = computed(() => bookingState(this.entry())?.isOff);
  protected readonly isSending = this.sending.isSending;

  /** The modal closes also when the user decides to keep the booking. */
  protected async giveUp(): Promise<void> {
    const isDeleted = await this.sending.send(() => this.cancellation.cancel(this.entry()));
    if (isDeleted !== undefined) void this.sending.close(isDeleted);
  }
}
