import { Component, input, output } from '@angular/core';
import type { Occurence } from 'app/api/models/event';
import type { AnyEvent } from 'app/events/any-event';

/** A calendar with the dates of a repeating event. */
@Component({ selector: 'zelk-calendar-picker', template: '' })
export class CalendarPickerComponent {
  readonly event = input.required<AnyEvent>();
  readonly occurences = input.required<Occurence[]>();
  readonly selectedOccurence = input<Occurence | null>();

  readonly hasSelectedOccurence = output<Occurence>();
}
