/*
 * Checks which action `leadAction` chooses depending on the date, the way tickets are sold and
 * whether the user goes. The rows combine base events with small fragments under a fixed clock. In
 * a spread the later value wins, so a fragment has to follow the event that it changes.
 */
import { EventType } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import { type LeadAction, leadAction } from './lead-action';

// 20 May 2026 is a Wednesday.
beforeEach(() => vi.useFakeTimers({ now: new Date('2026-05-20T10:00') }));
afterEach(() => vi.useRealTimers());

const tonight: AnyEvent = { type: EventType.DEFAULT, startDate: '2026-05-20T20:00', endDate: '2026-05-20T22:00' };
const lastNight: AnyEvent = { ...tonight, startDate: '2026-05-19T20:00', endDate: '2026-05-19T22:00' };
/**
 * Without an end, an event of last night counts as over at ten in the morning, but one that began
 * at 08:00 today doesn't. The rows expect null and 'add'.
 */
const openEnd = { endDate: null };
const weekly: AnyEvent = { type: EventType.REPEAT, daysOfWeek: [3], startTime: '20:00', endTime: '22:00' };
/**
 * This event has no fixed weekday. On its own it has no date either, so there is nothing to add
 * and the button is hidden.
 */
const onHold: AnyEvent = { ...weekly, daysOfWeek: [-1] };
/**
 * Builds one date with tickets for each start. On the fixed clock, 13 May is over and 27 May is
 * ahead: both together give 'buy', while 13 May alone leaves the weekly event with 'add'.
 */
const onSale = (...starts: string[]) => ({
  config: { canBuyTickets: true },
  occurences: { items: starts.map((startDate) => ({ id: startDate, startDate })), nextToken: null },
});
/**
 * Enough for 'buy' if the event has a single date. A repeating event also needs a recorded date
 * that isn't over, which `onSale` supplies.
 */
const sold = { config: { canBuyTickets: true } };
const soldElsewhere = { buyTicketUrl: 'https://tickets.example' };

// A row sets `isGoing` only if the user goes. That removes 'add' and 'visit' but not 'buy'. If an
// event is sold both in the app and elsewhere, the app comes first.
it.each<{ what: string; event: AnyEvent; isGoing?: boolean; action: LeadAction | null }>([
  { what: 'an event', event: tonight, action: 'add' },
  { what: 'an event that the user goes to', event: tonight, isGoing: true, action: null },
  { what: 'tickets on another site', event: { ...tonight, ...soldElsewhere }, action: 'visit' },
  {
    what: 'tickets on another site, already going',
    event: { ...tonight, ...soldElsewhere },
    isGoing: true,
    action: null,
  },
  { what: 'tickets in the app', event: { ...tonight, ...sold, ...soldElsewhere }, action: 'buy' },
  {
    what: 'tickets in the app, already going',
    event: { ...tonight, ...sold },
    isGoing: true,
    action: 'buy',
  },
  { what: 'an event that is over', event: { ...lastNight, ...sold, ...soldElsewhere }, action: null },
  {
    what: 'an event of last night without an end',
    event: { ...lastNight, ...openEnd, ...soldElsewhere },
    action: null,
  },
  {
    what: 'an event of this morning without an end',
    event: { ...tonight, startDate: '2026-05-20T08:00', ...openEnd },
    action: 'add',
  },
  { what: 'a weekly event', event: weekly, action: 'add' },
  {
    what: 'a weekly event with tickets',
    event: { ...weekly, ...onSale('2026-05-13T20:00', '2026-05-27T20:00') },
    action: 'buy',
  },
  {
    what: 'a weekly event after its ticket dates',
    event: { ...weekly, ...onSale('2026-05-13T20:00') },
    action: 'add',
  },
  {
    what: 'an event after its last ticket date',
    event: { ...onHold, ...onSale('2026-05-19T20:00') },
    action: null,
  },
  { what: 'an event without a date', event: onHold, action: null },
])("chooses the button's action for $what: $action", ({ event, isGoing = false, action }) => {
  expect(leadAction(event, isGoing)).toBe(action);
});
