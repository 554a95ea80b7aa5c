/*
 * Derives the table and the event's time from the request, and remembers which of two views is
 * selected.
 */
import { Component, computed, input, signal } from '@angular/core';
import type { TableBookingRequest } from 'app/api/models/booking';
import { FormatAddressPipe } from 'app/location/directions/format-address.pipe';
import { SharedModule } from 'app/shared/shared.module';
import { tableWhen } from '../table-when';
import { BookingStatus } from './booking-status.component';
import { SummaryRow } from './summary-row.component';

/** Shows a request for a table at an event, and what is included with the table. */
@Component({
  selector: 'table-summary',
  imports: [SharedModule, BookingStatus, FormatAddressPipe, SummaryRow],
  templateUrl: './table-summary.component.html',
  styleUrl: './table-summary.component.scss',
})
export class TableSummary {
  readonly request = input.required<TableBookingRequest>();

  /**
   * Undefined if the request has no table.
   */
  protected readonly table = computed(() => this.request().table);
  /**
   * Follows the request, so a changed event time shows up at once. It is null without an event.
   */
  protected readonly when = computed(() => tableWhen(this.request()));
  /**
   * Not stored anywhere: each new summary starts with the details.
   */
  protected readonly view = signal<'details' | 'includes'>('details');
}
