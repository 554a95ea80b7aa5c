/*
 * Builds example pushes for one demo account out of the records of the other demo modules, so that
 * ids, titles and routes point to data that exists. Everything is looked up once, while the module
 * loads, and the constants must stay above demoPushes because its object literal reads them
 * immediately. Two helpers fill in the route and the common extra fields for events and payments;
 * the other pushes are written out in full. A title or publisher id that the lookups can't find
 * throws, which stops the module from loading.
 */
import { records as bookings } from '../bookings/demo.ts';
import { records as chat } from '../chat/demo.ts';
import { records as loyalty } from '../loyalty/demo.ts';
import { records as offers } from '../offers/demo.ts';
import { eventCalled, publisherWith, venueCalled } from '../shared/demo-lookups.ts';
import { records as updates } from '../updates/demo.ts';
import { ann } from '../users/demo-accounts.ts';
import type { Push } from './sent-pushes.ts';

const theBlueRoom = venueCalled('The Blue Room');
const saltAndEmber = publisherWith('publisher-salt-and-ember');
const nightGarden = publisherWith('publisher-night-garden');
/**
 * Joins the account's id and the publisher's id with "#", the form in which a loyalty card's id is
 * written. Routes that open a card need this id, not the publisher's id alone.
 */
const card = (publisherId: string) => `${ann.id}#${publisherId}`;

/**
 * Takes the last match in the order of the list; dates are not compared. The "!" only satisfies
 * the type checker: without a message for this venue, reading its content below would throw during
 * loading.
 */
const lastMessage = chat.Message.findLast(({ entity }) => entity === theBlueRoom.id)!;
const booking = bookings.Bookings[0];
/**
 * Depends on the order of the demo transactions: the first is used as the pending one, the second
 * as the cleared one. The flag sent in the push comes from the record itself, so swapping the
 * records would make the texts contradict it.
 */
const [pending, cleared] = loyalty.CardTransactions;
/**
 * Both conditions are needed, since a claimed offer of the same publisher can have a type other
 * than REWARD.
 */
const gift = offers.ClaimedOffer.find(({ publisherId, type }) => publisherId === saltAndEmber.id && type === 'REWARD')!;
const lineUp = updates.Update.find(({ title }) => title === 'The line-up is complete')!;

/**
 * Adds the route and the usual extra fields to a push about an event. Because push.extra is spread
 * last, a caller can replace a default or add a field: "Blue Mondays" turns eventType from DEFAULT
 * into REPEAT-EVENT, while the cancelled event keeps DEFAULT and gains an action.
 */
function aboutEvent(title: string, push: Omit<Push, 'route'>): Push {
  const { id } = eventCalled(title);
  // The new extra must follow the spread of push. In the other order, a caller's extra would
  // replace the merged object, and id and title would be lost.
  return { ...push, route: ['my-event', id], extra: { id, title, eventType: 'DEFAULT', ...push.extra } };
}

/**
 * Describes a loyalty transaction. The field cleared is renamed here because the module already
 * has a constant of that name, which holds a whole transaction.
 */
function aboutPayment({ id, publisherId, cleared: isCleared }: typeof pending, push: Omit<Push, 'route'>): Push {
  // Spreading an undefined extra adds nothing, so the pending example can leave it out.
  const extra = { type: 'transaction-points', transactionId: id, cleared: isCleared, ...push.extra };
  return { ...push, route: ['loyalty', card(publisherId)], extra };
}

/** An example of each kind of push that Ann can receive. The page `/push` lists them by these keys. */
export const demoPushes: Record<string, Push> = {
  'A message': {
    title: theBlueRoom.title,
    body: lastMessage.content,
    route: ['chat', 'convo', lastMessage.messageConversationId],
    extra: { type: 'MESSAGE', id: theBlueRoom.id, title: theBlueRoom.title },
  },
  'A confirmed booking': {
    title: booking.entityTitle,
    body: `Your table is booked. See you on ${booking.dateString}!`,
    route: ['tabs', 'tabs', 'account', 'bookings', 'ACTIVE'],
    extra: { type: 'booking', id: booking.id, title: booking.entityTitle },
  },
  'An invitation': {
    title: 'You are invited!',
    body: 'The Secret Dinner has a chair with your name on it. We can’t say where.',
    route: ['my-event', `${ann.id}#${eventCalled('The Secret Dinner').id}`],
    extra: { type: 'INVITE', id: eventCalled('The Secret Dinner').id },
  },
  'News of an event': aboutEvent('Piano After Dark', {
    title: 'The piano is in tune',
    body: 'Doors open half an hour earlier tonight.',
  }),
  'News of a repeated event': aboutEvent('Blue Mondays', {
    title: 'Blue Mondays',
    body: 'This Monday is bluer than usual. Wear something to match.',
    extra: { eventType: 'REPEAT-EVENT' },
  }),
  'An event called off': aboutEvent('Sunrise on the Ridge', {
    title: 'Sunrise on the Ridge is called off',
    body: 'The sun comes up all the same, but behind a lot of fog.',
    extra: { action: 'DELETE' },
  }),
  'Points for a payment': aboutPayment(cleared, {
    title: 'Thank you for coming',
    body: 'Your dinner has turned into points.',
    extra: { message: 'The kitchen says hello.' },
  }),
  'Points that have yet to clear': aboutPayment(pending, {
    title: 'Points on their way',
    body: 'Your bank is still counting.',
  }),
  'Points as a present': {
    title: 'A few points, just because',
    body: `${nightGarden.businessName} has sent you 50 points.`,
    route: ['loyalty', card(nightGarden.id)],
    extra: {
      type: 'reward-points',
      points: 50,
      businessName: nightGarden.businessName,
      loyaltyCardId: card(nightGarden.id),
      message: 'For holding the door last Friday.',
    },
  },
  'A gift': {
    title: 'A gift for you',
    body: `${saltAndEmber.businessName} would like to see you again.`,
    route: ['tabs', 'tabs', 'account', 'offers'],
    extra: {
      type: 'reward-gift',
      id: gift.id,
      businessName: saltAndEmber.businessName,
      message: 'You were missed at table six.',
    },
  },
  'News of a loyalty card': {
    title: 'Double points in the week',
    body: 'Mondays to Thursdays count twice until the end of the month.',
    route: ['loyalty', saltAndEmber.id],
    extra: { type: 'loyalty', id: saltAndEmber.id, title: saltAndEmber.businessName },
  },
  'To everybody in the room': {
    title: 'Last orders, first encore',
    body: 'Inez plays one more. The bar stays open for exactly as long.',
    route: ['place', theBlueRoom.id],
    extra: { type: 'broadcast', title: theBlueRoom.title, image: 'stage last orders.jpg' },
  },
  'A piece of news': {
    title: lineUp.title,
    body: lineUp.content,
    route: ['promoter', 'publisher-harbour-lights'],
    extra: { update: lineUp.id, updateId: lineUp.id, title: 'Harbour Lights' },
  },
  'Only a text': {
    title: 'Good evening',
    body: 'Nothing to do here. We only wanted to say hello.',
    route: ['tabs', 'tabs', 'discover'],
  },
  'Leading nowhere': {
    title: 'The clocks go back tonight',
    body: 'One more hour at the bar, one more hour in bed. You choose.',
    extra: { title: 'Zelk Trovane' },
  },
};
