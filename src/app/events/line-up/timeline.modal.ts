import { Component, input } from '@angular/core';
import type { AnyEvent } from '../any-event';

/** The whole line-up of an event. */
@Component({ selector: 'timeline-modal', template: '' })
export class TimelineModalComponent {
  readonly event = input<AnyEvent>();
}
