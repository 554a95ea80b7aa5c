import type { AnyEvent } from 'app/api/models/any-event';
import type { Coupon } from 'app/api/models/ticket';
import type { User } from 'app/api/models/user';
import { orderDetails } from '../order-content';
import { type TicketTypeWithChoice, mapAdditionalOptionsFromVariations } from '../ticket-choice';
import type { PaymentIntent } from './payment-intent';
import type { TicketData } from './ticket-data';

/** An order to be paid. */
export interface PaidOrder {
  connectAccountId?: string | null;
  stripeCustomerId: string;
  ticketData: TicketData;
  event: AnyEvent;
  /** The chosen ticket types. */
  variations: TicketTypeWithChoice[];
  applyCoupon?: Coupon | null;
  /** The buyer's saved choice of tickets, which a reopened form restores. */
  choice: KeptChoice;
}

/**
 * The buyer's saved choice of tickets. It is deleted before the card is charged: otherwise, a reopened form would
 * restore it, and the buyer might pay for the same tickets again by mistake.
 */
export interface KeptChoice {
  restore(): void;
  forget(): void;
}

export type PaidOrderContent = ReturnType<typeof paidOrderContent>;

/** The data that the backend gets for a paid order. It contains no amount, because the backend calculates that. */
export function paidOrderContent(order: PaidOrder, user: User) {
  const { stripeCustomerId, connectAccountId, ticketData, event, variations, applyCoupon } = order;
  const { selectedOccurence, tier = null } = ticketData;
  const { publisher } = event;
  return {
    ...orderDetails(event, selectedOccurence, user),
    stripeCustomerId,
    connectAccountId,
    variations: JSON.stringify(mapAdditionalOptionsFromVariations(variations).map(withoutDescription)),
    tier,
    publisherId: publisher?.id,
    currency: JSON.stringify(publisher?.currency),
    repeatEventOccurenceId: selectedOccurence ?? 'na',
    type: 'TICKET',
    applyCoupon,
  };
}

/** The app's own database record of a payment that the payment provider has prepared. */
export function paymentRecord(intent: PaymentIntent, order: PaidOrderContent) {
  const { id, amount, currency, status } = intent;
  const { variations, ...details } = order;
  const { type, userId, cognitoUsername, ttl } = details;
  return {
    id,
    type,
    owner: cognitoUsername,
    amount,
    currency,
    status,
    intentId: id,
    userId,
    publisherId: 'na',
    ttl,
    metaData: JSON.stringify({ variations, ...details }),
  };
}

const withoutDescription = (type: object) => ({
  ...type,
  images: undefined,
  description: undefined,
  additionalOptions: undefined,
});
