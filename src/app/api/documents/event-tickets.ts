import type { Event, RepeatEvent } from '../models/event';
import type { Query } from '../query';
import { occurences, ticketVariation } from './selections';

export const eventTicketsQuery: Query<Event | null> = `
  query GetEvent($id: ID!) {
    getEvent(id: $id) {
      status dateTime startDate endDate
      config {
        canBuyTickets
        ticketConfig { disclaimer customEmailMessage variations { ${ticketVariation} } }
      }
      variations { items { id eventId variationRuleId amountSoldCounter isSoldOut } nextToken }
    }
  }
`;

export const repeatEventTicketsQuery: Query<RepeatEvent | null> = `
  query GetRepeatEvent($id: ID!) {
    getRepeatEvent(id: $id) {
      status
      config {
        canBuyTickets
        ticketConfig { disclaimer customEmailMessage variations { ${ticketVariation} } }
      }
      occurencesRules { typeOfRepeat daysOfWeek startTime endTime }
      occurences { ${occurences} }
    }
  }
`;
