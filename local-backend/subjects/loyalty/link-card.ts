import type { RecordStore } from '../../record-store.ts';
import { clearPayment, payWithCard } from './card-payments.ts';

/** The details of a payment card that the provider passes on, without the full card number. */
interface Card {
  scheme: string;
  firstNumbers: string;
  lastNumbers: string;
  expMonth: number;
  expYear: number;
  countryCode: string;
  programId: string;
}

export interface CardToLink {
  card: Card;
  owner: { userId: string; cognitoUsername: string };
}

type LinkedCard = Card & { id: string };

/**
 * Links a payment card to the user's account, or updates it if it is already linked. Soon after, simulates a payment
 * with the card, so that the user gets points.
 */
export function linkCard(
  store: RecordStore,
  { card, owner }: CardToLink,
): { card: LinkedCard } | { error: { message: string } } {
  const user = store.get('User', owner.userId);
  if (user?.cognitoUsername !== owner.cognitoUsername) return failed('There is no such user.');
  if (card.lastNumbers === '0002') return failed('Your bank doesn’t allow this card to be linked.');

  const linked = describe(card);
  const others = ((user.linkedCards ?? []) as LinkedCard[]).filter(({ id }) => id !== linked.id);
  store.put('User', { ...user, linkedCards: [...others, linked] });
  store.later(() => {
    const payment = payWithCard(store, {
      userId: user.id,
      cardId: linked.id,
      venueId: 'venue-the-blue-room',
      amount: 145,
    });
    if (payment) store.later(() => clearPayment(store, payment.id), 8);
  }, 2);
  return { card: linked };
}

function describe({ scheme, firstNumbers, lastNumbers, expMonth, expYear, countryCode, programId }: Card) {
  const now = new Date().toISOString();
  return {
    id: `card-${scheme}-${lastNumbers}`,
    scheme,
    type: scheme,
    firstNumbers,
    lastNumbers,
    expMonth,
    expYear,
    expDate: new Date(Date.UTC(expYear, expMonth, 0)).toISOString(),
    countryCode,
    programId,
    created: now,
    updated: now,
    live: false,
  };
}

function failed(message: string) {
  return { error: { message } };
}
