import { Component, input } from '@angular/core';
import type { AnyEvent } from 'app/events/any-event';

/** Claims or buys tickets for an event. */
@Component({ selector: 'buy-tickets', template: '' })
export class BuyTicketsComponent {
  readonly event = input.required<AnyEvent>();
}
