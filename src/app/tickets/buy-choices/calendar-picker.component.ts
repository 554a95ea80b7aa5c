import { Component, computed, input, linkedSignal, output, signal } from '@angular/core';
import type { Occurence } from 'app/api/models/event';
import { now } from 'app/core/clock';
import { translate } from 'app/core/language/texts';
import { dateText } from 'app/core/utils/helpers/date-texts';
import { dayjs } from 'app/core/utils/helpers/dates';
import { SharedModule } from 'app/shared/shared.module';
import { type CalendarDay, createCalendar, isSameDay } from './calendar-weeks';
import { OccurenceTimes } from './occurence-times.component';

/** A calendar with the dates of a repeating event. A day with several asks for the time. */
@Component({
  selector: 'zelk-calendar-picker',
  imports: [SharedModule, OccurenceTimes],
  templateUrl: './calendar-picker.component.html',
  styleUrl: './calendar-picker.component.scss',
})
export class CalendarPickerComponent {
  readonly occurences = input.required<Occurence[]>();
  readonly selectedOccurence = input<Occurence | null>();

  readonly hasSelectedOccurence = output<Occurence>();

  protected readonly weekdays = computed(() => this.weeks()[0].map(({ date }) => dateText(date, 'ddd')));

  /** A plain value, which stays the same when the event is read anew: so the user keeps the month that they look at. */
  private readonly selectedStart = computed(() => this.selectedOccurence()?.startDate);
  protected readonly month = linkedSignal(() => dayjs(this.selectedStart() ?? undefined).toDate());
  private readonly markedDay = linkedSignal(() => this.selectedStart());
  private readonly isPickingTime = signal(false);

  protected readonly weeks = computed(() => createCalendar(this.month(), this.occurences(), now()));
  private readonly days = computed(() => this.weeks().flat());
  protected readonly hasDates = computed(() => this.days().some(({ disabled }) => !disabled));
  protected readonly hasSoldOut = computed(() => this.days().some((day) => day.isSoldOut && !day.disabled));
  protected readonly timesToPick = computed(() =>
    this.isPickingTime() ? this.days().find(({ date }) => this.isSelected(date))?.occurences : null,
  );

  protected isSelected(date: Date): boolean {
    return isSameDay(date, this.markedDay());
  }

  protected nameOf({ date, disabled, isSoldOut }: CalendarDay): string {
    const day = dateText(date, 'ddd D MMM');
    return isSoldOut && !disabled ? translate('TICKETS.soldOutDay', { day }) : day;
  }

  protected showMonth(step: number): void {
    this.month.update((month) => dayjs(month).startOf('month').add(step, 'month').toDate());
  }

  protected selectDate({ occurences }: CalendarDay): void {
    this.markedDay.set(occurences[0].startDate);
    this.isPickingTime.set(occurences.length > 1);
    if (occurences.length === 1) this.selectOccurence(occurences[0]);
  }

  protected selectOccurence(occurence: Occurence): void {
    this.isPickingTime.set(false);
    this.hasSelectedOccurence.emit(occurence);
  }
}
