import { Component, input } from '@angular/core';
import type { Timeslot } from 'app/api/models/timeline';
import type { AnyEvent } from '../any-event';

/** One slot of a line-up in full. */
@Component({ selector: 'timeline-item-modal', template: '' })
export class TimelineItemModalComponent {
  readonly item = input.required<Timeslot>();
  readonly event = input.required<AnyEvent>();
  readonly hideTime = input<boolean | null>();
}
