/*
 * Combines handwritten, rare and randomly chosen events into the records for events, repeat
 * events, their dates and their ticket counters. The facts stay in `allEvents` and
 * `allRepeatEvents`, because the finished records no longer contain tickets or hours. Later steps
 * find the facts by position, so both lists must keep the order of the records made from them.
 */
import { Chance } from '../../chance.ts';
import { clockIn, daysUntil, inDays } from '../shared/demo-dates.ts';
import { venuesByHand } from '../venues/demo-by-hand.ts';
import { venues } from '../venues/demo.ts';
import { eventsByHand, repeatEventsByHand } from './demo-by-hand.ts';
import { event, repeatEvent, type EventFacts, type RepeatEventFacts } from './demo-event.ts';
import { programme, weekly } from './demo-programme.ts';
import { rareEvents, rareRepeatEvents } from './demo-rare-looks.ts';
import { counters } from './demo-tickets.ts';

const choose = new Chance('events');
/**
 * This relies on `venues` starting with the handwritten ones.
 */
const otherVenues = venues.slice(venuesByHand.length);

/** Events at the generated venues in the next six weeks. Each event gets a venue of a suitable kind. */
const generated: EventFacts[] = Array.from({ length: 90 }, (_, index) => {
  const { kinds, ...facts } = choose.pick(programme);
  const suitable = otherVenues.filter(({ categories }) => kinds.includes(categories[1]));
  const venue = choose.pick(suitable);
  // Drawn once per event, so all its ticket types have sold the same number.
  const sold = choose.between(0, 60);
  // Two events share each day: entries 0 and 1 are today, entry 89 is in 44 days.
  return {
    ...facts,
    title: `${facts.title} at ${venue.nickname}`,
    venue: venue.id,
    inDays: Math.floor(index / 2),
    tickets: facts.tickets?.map((ticket) => ({ ...ticket, sold })),
  };
});

const generatedWeekly: RepeatEventFacts[] = Array.from({ length: 36 }, () => {
  const { kinds, ...facts } = choose.pick(weekly);
  const venue = choose.pick(otherVenues.filter(({ categories }) => kinds.includes(categories[1])));
  return { ...facts, title: `${facts.title} at ${venue.nickname}`, venue: venue.id };
});

const allEvents = [...eventsByHand, ...rareEvents, ...unique(generated)];
const allRepeatEvents = [...repeatEventsByHand, ...rareRepeatEvents, ...unique(generatedWeekly)];

export const events = allEvents.map(event);
export const repeatEvents = allRepeatEvents.map(repeatEvent);

/**
 * The next dates of repeat events. Only events that sell tickets or have no fixed weekdays need them: for all others,
 * the app calculates the dates from the weekdays.
 */
const occurences = repeatEvents.flatMap(({ id, city }, position) => {
  const { daysOfWeek, from, to, tickets, dates, beginsAt = [from], hoursOn } = allRepeatEvents[position];
  const hoursIn = (days: number) => hoursOn?.[clockIn().add(days, 'day').day()];
  // Adding 24 handles events that run past midnight: from 22 to 2 gives 4 hours.
  const lasts = (to - from + 24) % 24;
  const weekly = [0, 7].flatMap((week) => daysOfWeek.map((weekday) => week + daysUntil(weekday)));
  // Dates are sorted before they are numbered, since the index picks the matching number from a
  // ticket's `sold` list.
  return (dates ?? (tickets ? weekly : []))
    .sort((a, b) => a - b)
    .flatMap((days) => (hoursIn(days)?.slice(0, 1) ?? beginsAt).map((hour) => ({ days, hour })))
    .map(({ days, hour }, index) => ({
      id: `${id}-date-${index + 1}`,
      repeatEventId: id,
      startDate: inDays(days, hour, city).toISOString(),
      endDate: inDays(days, hour + lasts, city).toISOString(),
      tickets,
      index,
    }));
});

export const records = {
  Event: events,
  RepeatEvent: repeatEvents,
  Occurence: occurences.map(({ tickets: _tickets, index: _index, ...date }) => date),
  VariationCounter: [
    ...events.flatMap(({ id }, position) => counters(id, allEvents[position].tickets)),
    ...occurences.flatMap(({ tickets, repeatEventId, id, index }) => counters(repeatEventId, tickets, { id, index })),
  ],
};

/**
 * Keeps the first entry with each title. Ids are made from titles, so a repeated title would mean
 * a repeated id.
 */
function unique<T extends { title: string }>(facts: T[]): T[] {
  return facts.filter(({ title }, index) => facts.findIndex((other) => other.title === title) === index);
}
