/*
 * Offers the dates of events as a row of options, with a picker behind the custom one. A tap on a
 * fixed option is looked up in a table and emitted at once; "Custom" only opens the picker, and
 * its answer is emitted as a single day. The choice lives in local signals that start from the
 * inputs, so the section shows a new choice before the parent has applied it.
 */
import { Component, computed, inject, input, linkedSignal, output, signal } from '@angular/core';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { now } from 'app/core/clock';
import { translate } from 'app/core/language/texts';
import { TranslatePipe } from 'app/core/language/translate.pipe';
import { dayjs } from 'app/core/utils/helpers/dates';
import { type Place, dateAt } from 'app/core/utils/helpers/place-clock';
import { DatePicker } from 'app/shared/date-picker/date-picker.component';
import type { FilterOption } from './filter-options';
import { FilterSection } from './filter-section.component';
import { type DateData, type DateOption, allDates } from './search-filter-values';

/**
 * "Custom" has no entry, since its start is known only after the user has picked a date. "Weekend"
 * has neither a start nor a number of days.
 */
const dates: DateData[] = [
  allDates,
  { when: 'Today', start: 0, days: 1 },
  { when: 'Tomorrow', start: 1, days: 1 },
  { when: 'Week', start: 0, days: 7 },
  { when: 'Weekend' },
];

/** The section of the filter modal for the dates of events. */
@Component({
  selector: 'date-filter',
  imports: [DatePicker, FilterSection, TranslatePipe],
  template: `
    <filter-section
      [title]="'FILTER.when' | translate"
      [options]="options()"
      [chosen]="chosen()"
      (choose)="chooseDate($event)"
    />

    <date-picker [min]="today()" [value]="pickedDate()" [(isOpen)]="picking" (pick)="dateChanged($event)" />
  `,
})
export class DateFilter {
  private readonly analytics = inject(AnalyticsService);

  readonly inForce = input<DateOption | null>();
  readonly dateInForce = input<string | null>();
  readonly place = input<Place | null>();

  readonly choose = output<DateData>();

  /**
   * Follows the input, but holds the user's choice until the input changes. Without a date in
   * force, "All" is chosen.
   */
  protected readonly chosen = linkedSignal(() => this.inForce() || 'All');
  /**
   * Keeps the picked date when the user goes on to another option, so the label of "Custom" still
   * shows it.
   */
  protected readonly pickedDate = linkedSignal(() => this.dateInForce());
  protected readonly picking = signal(false);
  protected readonly today = computed(() => dateAt(this.place(), now()));

  protected readonly options = computed((): FilterOption<DateOption>[] => {
    const date = this.pickedDate();
    return [
      { value: 'All', label: translate('DISCOVER.all') },
      { value: 'Today', label: `${translate('DISCOVER.today')} / ${translate('DISCOVER.stillOpen')}` },
      { value: 'Tomorrow', label: translate('DISCOVER.tomorrow') },
      { value: 'Week', label: translate('DISCOVER.week') },
      { value: 'Weekend', label: translate('DISCOVER.weekend') },
      { value: 'Custom', label: date ? dayjs(date).format('DD/MM/YYYY') : translate('EVENTS.chooseDate') },
    ];
  });

  protected chooseDate(when: DateOption): void {
    if (when === 'Custom') {
      this.picking.set(true);
      return;
    }
    // Counts a tap on the chosen option too, although the next line then stops it from being
    // emitted.
    this.countChoice();
    if (when === this.chosen()) return;
    this.chosen.set(when);
    // The assertion holds because "Custom" has returned above and the table has the other five
    // options.
    this.choose.emit(dates.find((date) => date.when === when)!);
  }

  protected dateChanged(start: string): void {
    this.countChoice();
    this.pickedDate.set(start);
    this.chosen.set('Custom');
    this.choose.emit({ when: 'Custom', start, days: 1 });
  }

  private countChoice(): void {
    this.analytics.trackEvent('Filter Applied', { filter: 'Date' });
  }
}
