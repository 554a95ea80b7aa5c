import { EventType } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Event, RepeatEvent } from 'app/api/models/event';
import { now } from 'app/core/clock';
import { translate } from 'app/core/language/texts';
import { dateText } from 'app/core/utils/helpers/date-texts';
import { eventDays, startsByDay, usualHours } from 'app/shared/event-dates/event-days';
import { whenIs } from 'app/shared/event-dates/when-is';
import { monthOf, niceWhen } from 'app/shared/event-dates/when-texts';
import { pictureAddress } from 'app/shared/media/media-address';

type WithCard = AnyEvent & { cardImages?: { image: string }[] };

/** An event as the programme of a venue or a promoter shows it. */
export interface ProgrammeEntry {
  id: string;
  title?: string | null;
  when: string;
  /** The heading above the entry. Neighbouring entries with the same heading share it. */
  heading: string;
  picture: string | null;
  /** The path of the event's page. */
  route: string[];
}

export function datedEntries(events: Event[], pictureSize: number): ProgrammeEntry[] {
  return events.map((event) => {
    const when = whenIs(event);
    return {
      ...common(event, pictureSize, event.type ?? EventType.DEFAULT),
      when: when ? niceWhen(when) : '',
      heading: when ? monthOf(when) : dateText(now(), 'MMMM'),
    };
  });
}

/** The entries of weekly events, sorted by weekday. */
export function weeklyEntries(events: RepeatEvent[], pictureSize: number): ProgrammeEntry[] {
  return events.toSorted(byDays).map((event) => {
    const days = eventDays(event) || translate('DATES.various');
    return {
      ...common(event, pictureSize, EventType.REPEAT),
      when: startsByDay(event) ?? [days, usualHours(event).startTime].filter(Boolean).join(' @ '),
      heading: days,
    };
  });
}

const common = ({ id, title, images, entity, cardImages }: WithCard, pictureSize: number, type: EventType) => ({
  id: id!,
  title,
  // Prefer the event's own picture, then the venue's. If both are missing, a promoter's event may have a picture of its
  // category.
  picture:
    pictureAddress(images?.[0], 'events', pictureSize) ??
    pictureAddress(entity?.images?.[0], 'entities', pictureSize) ??
    cardImages?.[0]?.image ??
    null,
  route: ['/event', id!, type],
});

function byDays(one: RepeatEvent, other: RepeatEvent): number {
  const [days, otherDays] = [one, other].map(({ daysOfWeek }) => (daysOfWeek?.length ? daysOfWeek : [7]).join());
  return days === otherDays ? 0 : days < otherDays ? -1 : 1;
}
