import { Component, input, output } from '@angular/core';
import type { Currency } from 'app/api/models/price';
import type { TicketTypeWithChoice } from '../ticket-choice';

/** One kind of ticket, how many of it are chosen, and who they are for. */
@Component({ selector: 'ticket-type', template: '' })
export class TicketTypeComponent {
  readonly type = input.required<TicketTypeWithChoice>();
  readonly currency = input<Currency | null>();

  readonly incrementQuantity = output();
  readonly decrementQuantity = output();
  /** The names of all attendees, one of them changed. */
  readonly renameAttendees = output<string[]>();
  /** The attendee's place. */
  readonly openAdditionalOptions = output<number>();
}
