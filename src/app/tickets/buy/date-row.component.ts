import { Component, computed, input, model, output } from '@angular/core';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Occurence } from 'app/api/models/event';
import { SharedModule } from 'app/shared/shared.module';
import { CalendarPickerComponent } from '../buy-choices/calendar-picker.component';

/** The chosen date of a repeating event; a tap opens the calendar beneath. */
@Component({
  selector: 'date-row',
  imports: [SharedModule, CalendarPickerComponent],
  template: `
    <button
      type="button"
      class="raised"
      [attr.aria-expanded]="showDatePicker()"
      (click)="showDatePicker.set(!showDatePicker())"
    >
      <span>
        <b>{{ selectedOccurence()?.startDate | dateText: 'ddd D MMM YYYY - h:mm A' }}</b>
        <span class="muted">{{ 'TICKETS.changeDate' | translate }}</span>
      </span>
      <ion-icon name="calendar-outline" aria-hidden="true" />
    </button>
    @if (showDatePicker()) {
      <zelk-calendar-picker
        [occurences]="occurences()"
        [selectedOccurence]="selectedOccurence() ?? occurences()[0]"
        (hasSelectedOccurence)="choose($event)"
      />
    }
  `,
  styleUrl: './date-row.component.scss',
})
export class DateRow {
  readonly event = input.required<AnyEvent>();
  readonly selectedOccurence = input<Occurence | null>();
  readonly showDatePicker = model(false);

  readonly selectOccurence = output<Occurence>();

  protected readonly occurences = computed(() => this.event().occurences?.items ?? []);

  protected choose(date: Occurence): void {
    this.showDatePicker.set(false);
    this.selectOccurence.emit(date);
  }
}
