import { Component, input } from '@angular/core';
import type { LoadedEvent } from 'app/events/loaded-event';

/** What the tickets are for: the event's picture, and its name with who holds it. */
@Component({ selector: 'event-banner', template: '' })
export class EventBanner {
  readonly event = input.required<LoadedEvent>();
  readonly withTitle = input(true);
}
