/*
 * Reads what selling tickets needs for one dated or repeating event, leaving out the rest of its
 * page. Both share the sales selection; a dated event adds its dates and sold counters, a
 * repeating one its rules and occurrences.
 */
import type { Event, RepeatEvent } from '../models/event';
import type { Query } from '../query';
import { address, eventPlace, eventVenue, occurences, ticketVariation } from './selections';

const sales = `
  status city ${eventPlace}
  address { ${address} }
  entity { ${eventVenue} }
  config {
    canBuyTickets
    ticketConfig { disclaimer customEmailMessage variations { ${ticketVariation} } }
  }
`;

export const eventTicketsQuery: Query<Event | null> = `
  query GetEvent($id: ID!) {
    getEvent(id: $id) {
      ${sales}
      dateTime startDate endDate
      variations { items { id eventId variationRuleId amountSoldCounter isSoldOut } nextToken }
    }
  }
`;

export const repeatEventTicketsQuery: Query<RepeatEvent | null> = `
  query GetRepeatEvent($id: ID!) {
    getRepeatEvent(id: $id) {
      ${sales}
      occurencesRules { typeOfRepeat daysOfWeek startTime endTime }
      occurences { ${occurences} }
    }
  }
`;
