import { Component, type ElementRef, input, model, output, viewChild } from '@angular/core';
import { isSoldOut } from 'app/events/ticket-availability';
import type { RecordedDate } from 'app/shared/event-dates/when-is';
import { SharedModule } from 'app/shared/shared.module';
import { CalendarPickerComponent } from '../buy-choices/calendar-picker.component';

/** Shows the chosen occurrence of a repeating event. A tap opens the calendar below this row. */
@Component({
  selector: 'date-row',
  imports: [SharedModule, CalendarPickerComponent],
  template: `
    @let date = this.date();
    <button
      #row
      type="button"
      class="raised"
      [attr.aria-expanded]="showDatePicker()"
      (click)="showDatePicker.set(!showDatePicker())"
    >
      <span>
        <b>{{ date.start | dateText: 'ddd D MMM YYYY - h:mm A' : date.place }}</b>
        <span class="muted">{{ 'TICKETS.changeDate' | translate }}</span>
      </span>
      <!-- While the calendar is open, the form hides the ticket types and their "sold out": show it here. -->
      @if (showDatePicker() && isSoldOut(date.occurence)) {
        <strong>{{ ('TICKETS.soldOut' | translate).toUpperCase() }}</strong>
      }
      <ion-icon name="calendar-outline" aria-hidden="true" />
    </button>
    @if (showDatePicker()) {
      <zelk-calendar-picker [occurences]="dates()" [selectedOccurence]="date" (hasSelectedOccurence)="choose($event)" />
    }
  `,
  styleUrl: './date-row.component.scss',
})
export class DateRow {
  /** All occurrences of the event. */
  readonly dates = input.required<RecordedDate[]>();
  readonly date = input.required<RecordedDate>();
  readonly showDatePicker = model(false);

  readonly selectOccurence = output<RecordedDate>();

  private readonly row = viewChild.required<ElementRef<HTMLElement>>('row');

  protected readonly isSoldOut = isSoldOut;

  protected choose(date: RecordedDate): void {
    this.showDatePicker.set(false);
    this.selectOccurence.emit(date);
    // The focus was on a day in the calendar, which is closed now: move the focus to this row.
    this.row().nativeElement.focus();
  }
}
