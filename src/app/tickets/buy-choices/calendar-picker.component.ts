import { Component, computed, input, linkedSignal, output, signal } from '@angular/core';
import { language, translate } from 'app/core/language/texts';
import { dateText } from 'app/core/utils/helpers/date-texts';
import { dayjs } from 'app/core/utils/helpers/dates';
import type { RecordedDate } from 'app/shared/event-dates/when-is';
import { hearSteps } from 'app/shared/hear-steps';
import { SharedModule } from 'app/shared/shared.module';
import { type CalendarDay, createCalendar } from './calendar-weeks';
import { OccurenceTimes } from './occurence-times.component';

/**
 * A calendar with the occurrences of a repeating event, in the venue's time zone. If the event takes place several
 * times on the chosen day, the buyer also chooses the time.
 */
@Component({
  selector: 'zelk-calendar-picker',
  imports: [SharedModule, OccurenceTimes],
  templateUrl: './calendar-picker.component.html',
  styleUrl: './calendar-picker.component.scss',
})
export class CalendarPickerComponent {
  readonly occurences = input.required<RecordedDate[]>();
  readonly selectedOccurence = input.required<RecordedDate>();

  readonly hasSelectedOccurence = output<RecordedDate>();

  protected readonly weekdays = computed(() => this.weeks()[0].map(({ day }) => dateText(day, 'ddd')));

  /**
   * The chosen day as a string. It stays the same when the event is reloaded, so the calendar doesn't leave the month
   * that the buyer is looking at.
   */
  private readonly selectedDay = computed(() => this.selectedOccurence().day);
  /** Any day of the visible month. */
  protected readonly month = linkedSignal(() => this.selectedDay());
  protected readonly markedDay = linkedSignal(() => this.selectedDay());
  private readonly isPickingTime = signal(false);

  protected readonly weeks = computed(() => createCalendar(this.month(), this.occurences()));
  private readonly days = computed(() => this.weeks().flat());
  protected readonly hasDates = computed(() => this.days().some(({ dates }) => dates.length));
  protected readonly hasSoldOut = computed(() => this.days().some(({ isSoldOut }) => isSoldOut));
  protected readonly timesToPick = computed(() =>
    this.isPickingTime() ? this.days().find(({ day }) => day === this.markedDay())?.dates : null,
  );

  constructor() {
    hearSteps(() => (this.timesToPick() ? this.markedDay() : null));
  }

  protected nameOf({ day, isSoldOut }: CalendarDay): string {
    // `dateText` would add the year, but the heading already has it.
    const name = dayjs(day).locale(language()).format('ddd D MMM');
    return isSoldOut ? translate('TICKETS.soldOutDay', { day: name }) : name;
  }

  protected showMonth(step: number): void {
    this.month.update((month) => dayjs(month).startOf('month').add(step, 'month').format('YYYY-MM-DD'));
  }

  protected selectDate({ day, dates }: CalendarDay): void {
    this.markedDay.set(day);
    this.isPickingTime.set(dates.length > 1);
    if (dates.length === 1) this.selectOccurence(dates[0]);
  }

  protected selectOccurence(date: RecordedDate): void {
    this.isPickingTime.set(false);
    this.hasSelectedOccurence.emit(date);
  }
}
