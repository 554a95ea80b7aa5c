/*
 * Builds Ann's demo tickets and a few coupons. The tickets come from a short list of purchases,
 * written by hand and extended with a season taken from the event data: upcoming Cape Town events
 * with ticket sales, by date, every second one, at most twenty. Each purchase names an event and a
 * ticket type by title, and the id, price, currency and start are looked up from these. All
 * records are computed once, when the module loads.
 */
import { eventCalled, publisherWith } from '../shared/demo-lookups.ts';
import { daysAgo, firstDateOfPutOff, inDays } from '../shared/demo-dates.ts';
import { events as datedEvents, records as events } from '../events/demo.ts';
import { ann } from '../users/demo-accounts.ts';

/**
 * What differs between the tickets. Fields other than event and variation overwrite the defaults
 * of the finished ticket, so their names must be those of the ticket record.
 */
interface Bought {
  event: string;
  /** The title of the ticket type. */
  variation: string;
  /** The name of the attendee. Default: Ann. */
  userName?: string;
  /**
   * Replaces the empty list that a ticket has by default.
   */
  additionalOptions?: { title: string; chosenOption: string }[];
  /**
   * The time when the ticket was activated. Without it the ticket keeps null, so it is not
   * activated yet.
   */
  ticketActivasted?: string;
  /** The original start of an event that was postponed. */
  eventStartTimestamp?: number;
}

/** Tickets for twenty events in Cape Town in the next weeks. */
const season: Bought[] = datedEvents
  .filter(
    ({ city, dateTime, config }) => city === 'Cape Town' && dateTime > inDays(3).getTime() && config.canBuyTickets,
  )
  .sort((a, b) => a.dateTime - b.dateTime)
  .filter((_, index) => index % 2)
  .slice(0, 20)
  .map(({ title, config }) => ({ event: title, variation: config.ticketConfig!.variations[0].title }));

/**
 * The position gives the ticket's id and booking reference. The season comes last so that the ten
 * entries above it keep their numbers, whatever the dates bring: the season starts at ticket-11.
 */
const bought: Bought[] = [
  { event: 'Piano After Dark', variation: 'A seat' },
  { event: 'Piano After Dark', variation: 'A seat', userName: 'Thandi Mokoena' },
  { event: 'Punchlines', variation: 'Stalls' },
  { event: 'Open Stage', variation: 'Listener' },
  {
    event: 'Harbour Lights Festival',
    variation: 'Upper deck',
    additionalOptions: [{ title: 'Welcome drink', chosenOption: 'Rhubarb fizz' }],
  },
  { event: 'Harbour Lights Festival', variation: 'Weekend', userName: 'Pieter Vosloo' },
  { event: 'Winter Jazz Night', variation: 'A seat', ticketActivasted: daysAgo(9) },
  { event: 'Piano After Dark', variation: 'A seat', userName: 'Pieter Vosloo', ticketActivasted: daysAgo(0) },
  { event: 'The Cancelled Picnic', variation: 'A blanket for two' },
  { event: 'The Sourdough Clinic', variation: 'Second opinion', eventStartTimestamp: firstDateOfPutOff },
  ...season,
];

/**
 * Used as the callback of map, which supplies the index. The details are spread last, so a
 * userName from the purchase replaces Ann's, while userId and owners stay hers.
 */
function ticket({ event: title, variation, ...details }: Bought, index: number) {
  const event = eventCalled(title);
  // The match is by exact title. A title that fits no ticket type raises no error, but leaves the
  // price undefined.
  const type = event.config.ticketConfig?.variations.find((candidate) => candidate.title === variation);
  // A ticket points to its event through one of two ids, and the other one is 'na'.
  const isRepeat = event.type === 'REPEAT';
  const { cognitoUsername, currency } = publisherWith(event.publisherId);
  return {
    id: `ticket-${index + 1}`,
    userId: ann.id,
    userName: ann.fullName,
    eventId: isRepeat ? 'na' : event.id,
    repeatEventId: isRepeat ? event.id : 'na',
    eventType: event.type,
    eventStartTimestamp: 'dateTime' in event ? event.dateTime : nextDate(event.id),
    bookingReference: `ZT-DEMO-${index + 1}`,
    price: { price: type?.price, currency },
    variation,
    additionalOptions: [],
    ticketActivasted: null,
    status: 'ACTIVE',
    owners: [ann.cognitoUsername, cognitoUsername],
    createdAt: daysAgo(14),
    updatedAt: daysAgo(14),
    ...details,
  };
}

/** Returns the start of a repeat event's second occurrence, since the first may be today and already over. */
function nextDate(repeatEventId: string): number {
  // Relies on the occurrences being listed by date. The event needs at least two of them, or
  // reading the start below throws.
  const dates = events.Occurence.filter((date) => date.repeatEventId === repeatEventId);
  return Date.parse(dates[1].startDate);
}

/**
 * The type decides the unit of the amount: 10 with PERCENT is 10%, but 12000 with AMOUNT is R120,
 * since amounts are in cents. The id uses the code in lower case, so FIRSTDANCE becomes
 * coupon-firstdance.
 */
function coupon(code: string, publisherId: string, discountType: string, discountAmount: number, status = 'ACTIVE') {
  return {
    id: `coupon-${code.toLowerCase()}`,
    code,
    publisherId,
    discountType,
    discountAmount,
    status,
    eventId: 'na',
    repeatEventId: 'na',
    createdAt: daysAgo(30),
    updatedAt: daysAgo(30),
  };
}

/**
 * The coupons cover a partial and a full discount, both units, and an inactive one. The order
 * tests use several of them by id.
 */
export const records = {
  Ticket: bought.map(ticket),
  Coupon: [
    coupon('PIER10', 'publisher-harbour-lights', 'PERCENT', 10),
    coupon('ONTHEHOUSE', 'publisher-harbour-lights', 'PERCENT', 100),
    coupon('LASTYEAR', 'publisher-harbour-lights', 'PERCENT', 50, 'INACTIVE'),
    coupon('DISCO50', 'publisher-night-garden', 'AMOUNT', 5000),
    coupon('FIRSTDANCE', 'publisher-night-garden', 'AMOUNT', 12000),
    coupon('EMBER', 'publisher-salt-and-ember', 'AMOUNT', 10000),
  ],
};
