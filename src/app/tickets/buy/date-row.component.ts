import { Component, type ElementRef, input, model, output, viewChild } from '@angular/core';
import { isSoldOut } from 'app/events/ticket-availability';
import type { RecordedDate } from 'app/shared/event-dates/when-is';
import { SharedModule } from 'app/shared/shared.module';
import { CalendarPickerComponent } from '../buy-choices/calendar-picker.component';

/** Shows the chosen date of a repeating event. A tap opens the calendar below. */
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
      <!-- The calendar hides the tickets, which otherwise show "sold out" themselves. -->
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
  /** All dates of the event. */
  readonly dates = input.required<RecordedDate[]>();
  readonly date = input.required<RecordedDate>();
  readonly showDatePicker = model(false);

  readonly selectOccurence = output<RecordedDate>();

  private readonly row = viewChild.required<ElementRef<HTMLElement>>('row');

  protected readonly isSoldOut = isSoldOut;

  protected choose(date: RecordedDate): void {
    this.showDatePicker.set(false);
    this.selectOccurence.emit(date);
    // The focused day was in the calendar, which is closed now.
    this.row().nativeElement.focus();
  }
}
