import { Component, input, model, output } from '@angular/core';
import type { Currency } from 'app/api/models/price';
import type { Coupon } from 'app/api/models/ticket';
import type { LoadedEvent } from 'app/events/loaded-event';
import type { TicketData } from './ticket-data';

/** Takes the money for the chosen tickets. */
@Component({ selector: 'stripe-form-js', template: '' })
export class PaymentStep {
  readonly ticketData = input.required<TicketData>();
  readonly event = input.required<LoadedEvent>();
  readonly currency = input<Currency | null>();
  readonly publisherConnectId = input<string | null>();
  readonly appliedCoupon = input<Coupon | null>();

  /** The id of the payment whose tickets are to be awaited. */
  readonly paymentCompletion = output<string | null>();
  /** Back to the choice of tickets. */
  readonly outputBack = output();
  /** From the tap on a pay button until its answer: nobody may leave. */
  readonly isPaying = model(false);
}
