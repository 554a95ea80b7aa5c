import { cityNamed } from '../cities/demo-places.ts';
import { daysAgo, inDays } from '../shared/demo-dates.ts';
import { pictures, slugOf } from '../shared/demo-words.ts';
import { venues } from '../venues/demo.ts';
import { ticketConfig, type TicketFacts } from './demo-tickets.ts';

export interface Facts {
  title: string;
  /** The id of the venue. If missing, the event takes place outside the app's venues. */
  venue?: string;
  city?: string;
  categories: string[];
  scenes: string[];
  /** Hours of the day, such as 19.5 for 7:30pm. If `to` is smaller than `from`, the event ends on the next day. */
  from: number;
  to: number;
  tickets?: TicketFacts[];
  /** The days on which a repeat event without fixed weekdays takes place, counted from today. */
  dates?: number[];
  /** Other hours on some weekdays of a repeat event, instead of `from` and `to`. The keys are weekdays: 0 is Sunday. */
  hoursOn?: Partial<Record<number, [from: number, to: number]>>;
  /** The hours at which a repeat event starts, if it takes place several times a day. */
  beginsAt?: number[];
}

/**
 * The data for an event that starts `inDays` days from today and ends `lasts` days later. It can contain any other
 * field of the event, too.
 */
export type EventFacts = Facts & { inDays: number; lasts?: number } & Record<string, unknown>;
export type RepeatEventFacts = Facts & { daysOfWeek: number[] } & Record<string, unknown>;

/** Creates an event from a few facts. By default, an event at a venue has the venue's address and owner. */
export function event({ inDays: days, lasts = 0, ...facts }: EventFacts) {
  const shared = common('event', facts);
  const start = inDays(days, facts.from, shared.city);
  const end = inDays(days + lasts + (facts.to < facts.from ? 1 : 0), facts.to, shared.city);
  return {
    ...shared,
    type: 'DEFAULT',
    dateTime: start.getTime(),
    startDate: start.toISOString(),
    endDate: end.toISOString(),
    views: 40 + facts.title.length * 9,
    ...own(facts),
  };
}

export function repeatEvent(facts: RepeatEventFacts) {
  const [startTime, endTime] = [clock(facts.from), clock(facts.to)];
  return {
    ...common('repeat-event', facts),
    type: 'REPEAT',
    dayOfWeek: facts.daysOfWeek[0],
    startTime,
    endTime,
    showWeather: false,
    occurencesRules: rules(facts),
    ...own(facts),
  };
}

/**
 * Returns the rules by which the event repeats: one for the usual hours, and one for each weekday with different hours.
 */
function rules({ daysOfWeek, from, to, hoursOn = {} }: RepeatEventFacts) {
  const usual = daysOfWeek.filter((weekday) => !hoursOn[weekday]);
  const others = Object.entries(hoursOn).map(([weekday, hours]) => ({ days: [Number(weekday)], hours: hours! }));
  return [{ days: usual, hours: [from, to] }, ...others].map(({ days, hours: [start, end] }) => ({
    typeOfRepeat: 'WEEKLY',
    daysOfWeek: days,
    startTime: clock(start),
    endTime: clock(end),
  }));
}

function common(kind: string, { title, venue: venueId, city, scenes, tickets }: Facts) {
  const slug = slugOf(title);
  const id = `${kind}-${slug}`;
  const venue = venues.find((candidate) => candidate.id === venueId);
  if (venueId && !venue) throw new Error(`There is no ${venueId}`);
  return {
    id,
    username: slug,
    status: 'ACTIVE',
    entityId: venueId ?? 'na',
    publisherId: venue?.publisherId ?? 'publisher-harbour-lights',
    ownerType: venue ? 'ENTITY' : 'PROMOTER',
    city: venue?.city ?? city ?? 'Cape Town',
    area: venue?.area ?? 'na',
    address: venue?.address,
    location: venue?.location ?? cityNamed(city ?? 'Cape Town').location,
    images: pictures(scenes, slug, scenes.length && 2),
    price: tickets?.length ? Math.min(...tickets.map((ticket) => ticket.price)) : undefined,
    config: ticketConfig(id, tickets),
    attending: title.length * 3,
    createdAt: daysAgo(40),
    updatedAt: daysAgo(5),
  };
}

/** Returns the fields that are saved as they are. Leaves out fields such as `scenes`, from which others are created. */
function own({
  venue: _venue,
  scenes: _scenes,
  from: _from,
  to: _to,
  tickets: _tickets,
  dates: _dates,
  beginsAt: _beginsAt,
  hoursOn: _hoursOn,
  ...rest
}: Facts) {
  return rest;
}

/** Formats an hour of the day: 22.5 becomes "22:30". */
export function clock(hour: number): string {
  const twoDigits = (value: number) => `${value}`.padStart(2, '0');
  return `${twoDigits(Math.floor(hour))}:${twoDigits((hour % 1) * 60)}`;
}
