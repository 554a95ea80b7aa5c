import { EventType } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import { type LeadAction, leadAction } from './lead-action';

const hours = (count: number) => new Date(Date.now() + count * 3_600_000).toISOString();
const tonight: AnyEvent = { type: EventType.DEFAULT, startDate: hours(1), endDate: hours(3) };
const lastNight: AnyEvent = { ...tonight, startDate: hours(-9), endDate: hours(-6) };
const weekly: AnyEvent = { type: EventType.REPEAT, daysOfWeek: [3], startTime: '20:00', endTime: '22:00' };
const onHold: AnyEvent = { ...weekly, daysOfWeek: [-1] };
const ofDate = (hoursFromNow: number) => ({
  ...onHold,
  daysOfWeek: [3],
  startTime: null,
  occurences: { items: [{ startDate: hours(hoursFromNow) }], nextToken: null },
});
const sold = { config: { canBuyTickets: true } };
const soldElsewhere = { buyTicketUrl: 'https://tickets.example' };

it.each<{ what: string; event: AnyEvent; isGoing?: boolean; action: LeadAction | null }>([
  { what: 'an event', event: tonight, action: 'add' },
  { what: 'an event that the user goes to', event: tonight, isGoing: true, action: null },
  { what: 'tickets of another site', event: { ...tonight, ...soldElsewhere }, action: 'visit' },
  { what: 'those for who goes already', event: { ...tonight, ...soldElsewhere }, isGoing: true, action: null },
  { what: 'tickets of the app', event: { ...tonight, ...sold, ...soldElsewhere }, action: 'buy' },
  { what: 'more of them', event: { ...tonight, ...sold }, isGoing: true, action: 'buy' },
  { what: 'what is over', event: { ...lastNight, ...sold, ...soldElsewhere }, action: null },
  { what: 'tickets for a date to come', event: { ...ofDate(48), ...sold }, action: 'buy' },
  { what: 'tickets of which all dates are over', event: { ...ofDate(-48), ...sold }, action: null },
  { what: 'an event without an end', event: { ...lastNight, endDate: null }, action: 'add' },
  { what: 'a weekly event', event: weekly, action: 'add' },
  { what: 'one without a date', event: onHold, action: null },
])('$what: $action', ({ event, isGoing = false, action }) => {
  expect(leadAction(event, isGoing)).toBe(action);
});
