import { Component, input, output } from '@angular/core';
import type { Timeslot } from 'app/api/models/timeline';
import type { AnyEvent } from '../any-event';

/** The beginning of an event's line-up, for the event's page. */
@Component({ selector: 'timeline-section', template: '' })
export class TimelineSectionComponent {
  readonly event = input.required<AnyEvent>();

  readonly openTimelineEvent = output();
  readonly openTimelineItemEvent = output<Timeslot>();
}
