/*
 * Shows a booking in a modal and keeps it current while it is open. The passed booking goes
 * through `injectLatest`, and the resulting `entry` decides which summary appears, whether there
 * is a footer and what its button says. The modal can close in two ways: the user gives the
 * booking up, or the booking leaves the store's lists and its record proves to be gone. Both ways
 * go through the shared `sending` object, and a cancellation made here can trigger both, so the
 * second must cope with a modal that is already closed.
 */
import { Component, computed, inject, input } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { tryThreeTimes } from 'app/api/retries';
import { appReopened$ } from 'app/core/device/app';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { injectSending } from 'app/shared/sending';
import { SharedModule } from 'app/shared/shared.module';
import { filter, merge, skip, switchMap } from 'rxjs';
import { BookingService } from '../booking.service';
import { CancellationService } from '../cancellation.service';
import { TableService } from '../table.service';
import { type BookingEntry, isTable } from './booking-entry';
import { bookingState, canGiveUp } from './booking-states';
import { injectLatest } from './latest-booking';
import { TableSummary } from './summary/table-summary.component';
import { VenueSummary } from './summary/venue-summary.component';

/** Shows one booking, which the user can cancel or remove. The result is true if it was deleted. */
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
    @if (canGiveUp()) {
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
            <ion-spinner />
          } @else {
            {{ (isOff() ? 'PROFILE.MY-BOOKINGS.deleteBtn' : 'PROFILE.MY-BOOKINGS.cancelBtn') | translate }}
          }
        </ion-button>
      </ion-footer>
    }
  `,
})
export class BookingSummaryComponent {
  /**
   * Exists only for the type checker. `declare` creates no field, so reading it at run time gives
   * undefined.
   */
  declare readonly answer: boolean;

  private readonly cancellation = inject(CancellationService);
  private readonly feedback = inject(FeedbackService);
  private readonly sending = injectSending();
  private readonly tables = inject(TableService);
  private readonly writer = inject(BookingService);

  readonly booking = input.required<BookingEntry>();

  /**
   * Takes the signal itself, not its value, because a required input can't be read before it is
   * set. When the booking leaves the lists, `latest` keeps its last content, so the template still
   * has something to show.
   */
  private readonly current = injectLatest(this.booking);
  protected readonly entry = this.current.latest;

  protected readonly isTable = isTable;
  /**
   * Inside the arrow function, `canGiveUp` is the imported function, not this field.
   */
  protected readonly canGiveUp = computed(() => canGiveUp(this.entry()));
  /**
   * Selects the button's label. For example, a pending venue booking whose start has passed is
   * off, so it is offered for removal instead of cancellation.
   */
  protected readonly isOff = computed(() => bookingState(this.entry())?.isOff);
  protected readonly isSending = this.sending.isSending;

  /**
   * `toObservable` first emits the present value, which `skip(1)` drops. Otherwise, a booking
   * opened from outside the loaded lists would be reloaded at once. Reopening the app repeats the
   * check for unlisted bookings, and `switchMap` abandons a reading that a newer one replaces. Any
   * truthy record, including an error value, leaves the modal open.
   */
  constructor() {
    // A booking that disappears from the user's lists may have been cancelled elsewhere, or just be over. Load its
    // record to find out: a cancelled booking has none.
    merge(toObservable(this.current.listed).pipe(skip(1)), appReopened$)
      .pipe(
        filter(() => !this.current.listed()),
        switchMap(() => tryThreeTimes(() => this.readRecord())),
        filter((record) => !record),
        takeUntilDestroyed(),
      )
      .subscribe(() => void this.closeCancelled());
  }

  /** Cancels or removes the booking. The modal closes even if the user decides to keep the booking. */
  protected async giveUp(): Promise<void> {
    // Undefined leaves the modal open. True and false both close it, and become its result.
    const isDeleted = await this.sending.send(() => this.cancellation.cancelBooking(this.entry()));
    if (isDeleted !== undefined) void this.sending.close(isDeleted);
  }

  private async closeCancelled(): Promise<void> {
    // Close first, then decide on the toast. If `giveUp` has already closed the modal, this gives
    // false and the user isn't told about their own cancellation. `hasDeleted` also suppresses the
    // toast for a booking that the app itself has deleted.
    const isClosed = await this.sending.close(true);
    if (!isClosed || this.cancellation.hasDeleted(this.booking())) return;
    void this.feedback.showToast(translate('BOOKING.cancelled'), { duration: 5000 });
  }

  /**
   * Uses the input, since the id and the kind of booking don't change with updates. The booking
   * must have an id.
   */
  private readRecord() {
    const { id } = this.booking();
    return isTable(this.booking()) ? this.tables.getTable(id!) : this.writer.getBooking(id!);
  }
}
