/*
 * Answers calendar calls from a list that is kept as JSON under one key of the session storage.
 * Calls that need the list parse it anew, and changes write it back whole. The same key doubles as
 * the permission, which counts as granted as soon as anything is stored.
 */
import type {
  CreateEventOptions,
  DeleteEventsByIdOptions,
  ListEventsInRangeOptions,
} from '@ebarooni/capacitor-calendar';

type PlayedEntry = CreateEventOptions & { id: string; isPartOfSeries: boolean };

const entries = () => JSON.parse((sessionStorage['calendar'] as string | undefined) ?? '[]') as PlayedEntry[];
const save = (changed: PlayedEntry[]) => (sessionStorage['calendar'] = JSON.stringify(changed));

/**
 * The calendar of a simulated phone. Like the user's permission, it lasts until the browser tab is closed: a sign-out
 * doesn't change either.
 */
export const playedCalendar: Record<string, ((options: never) => unknown) | undefined> = {
  'CapacitorCalendar.checkPermission': () => ({ result: sessionStorage['calendar'] ? 'granted' : 'prompt' }),
  'CapacitorCalendar.requestFullCalendarAccess': () => {
    // Without entries this stores "[]", a non-empty string, so `checkPermission` returns "granted"
    // from then on. Existing entries stay.
    save(entries());
    return { result: 'granted' };
  },
  'CapacitorCalendar.createEvent': (entry: CreateEventOptions) => {
    const id = crypto.randomUUID();
    // The new fields follow the spread, so they win over fields of the same name in `entry`. A
    // recurring event is stored once, not once per occurrence.
    save([...entries(), { ...entry, id, calendarId: 'default', isPartOfSeries: !!entry.recurrence }]);
    return { id };
  },
  'CapacitorCalendar.getDefaultCalendar': () => ({ result: { id: 'default' } }),
  'CapacitorCalendar.listEventsInRange': ({ from, to }: ListEventsInRangeOptions) => ({
    result: entries().filter(({ startDate, endDate }) => startDate! < to && endDate! > from),
  }),
  'CapacitorCalendar.deleteEventsById': ({ ids }: DeleteEventsByIdOptions) => {
    save(entries().filter(({ id }) => !ids.includes(id)));
    return { result: { deleted: ids, failed: [] } };
  },
};
