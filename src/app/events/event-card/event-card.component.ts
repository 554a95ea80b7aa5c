import { Component, input, output } from '@angular/core';
import type { ListedEvent } from '../listed-event';
import type { EventCardAction } from './event-card-action';

/** An event in the list of events; a tap beside its quick actions is left to the list. */
@Component({ selector: 'event-card', template: '' })
export class EventCardComponent {
  readonly event = input.required<ListedEvent>();

  readonly eventAction = output<EventCardAction>();
}
