import { type PermissionState, registerPlugin } from '@capacitor/core';
import {
  type CalendarEvent,
  CalendarPermissionScope,
  CapacitorCalendar,
  downloadIcsFile,
} from '@ebarooni/capacitor-calendar';
import { inCallOrder } from '../in-call-order';
import { entryNotes, isSameEvent } from '../utils/calendar-entry';
import { isAndroid, isIos, isNative } from './platform';
import { phonePlugin } from './played-phone';
import { preferences } from './preferences';

export interface CalendarEntry {
  title: string;
  location: string;
  description: string;
  /** In milliseconds since 1970, like `endDate`. */
  startDate: number;
  endDate: number;
}

/** Identifies the app's entry for an event. The app saves no ids, so that it finds the entry even after a sign-out. */
export type EntryKey = Pick<CalendarEntry, 'title' | 'startDate'>;

export interface Calendar {
  /** Asks the user for access to the calendar, unless they have already decided. Returns whether access is granted. */
  askForAccess(): Promise<boolean>;
  /** Adds a calendar with this name to the device, unless it already exists. */
  create(title: string): Promise<void>;
  /** Adds the entry to the device's default calendar, without showing it, unless the app has already added it. */
  write(entry: CalendarEntry): Promise<void>;
  /** Deletes the app's entry for an event. Never asks the user for access: without it, the entry stays. */
  remove(key: EntryKey): Promise<void>;
  /**
   * Opens the entry, so that the user can save it. Returns whether the user saved it. Always returns true on Android
   * and in browsers, which don't report this.
   */
  propose(entry: CalendarEntry): Promise<boolean>;
}

const minute = 60 * 1000;

const plugin = phonePlugin('CapacitorCalendar', CapacitorCalendar);

// On iPhones, the plugin's `listEventsInRange` would end the app at an entry without a title. `CalendarEntries.swift`
// replaces it.
const reader = isIos
  ? phonePlugin(
      'CapacitorCalendar',
      registerPlugin<Pick<typeof CapacitorCalendar, 'listEventsInRange'>>('CalendarEntries'),
    )
  : plugin;

/**
 * The pending request for access to the calendar. All callers share it: a phone ignores a second request during the
 * first one, and Android would ask the user again right after a refusal.
 */
let question: Promise<boolean> | undefined;

// Operations run in call order, since the first entry may need the calendar that is being created.
const inTurn = inCallOrder();

function askForAccess(): Promise<boolean> {
  return (question ??= requestAccess().finally(() => (question = undefined)));
}

async function requestAccess(): Promise<boolean> {
  // If an iPhone only lets the app add entries, that is enough. A request for full access would ask the user again.
  if (isIos && (await calendarPermission()) === 'granted') return true;
  return (await plugin.requestFullCalendarAccess()).result === 'granted';
}

function withAccess<T>(operation: () => Promise<T>): Promise<T> {
  const asked = askForAccess();
  return inTurn(async () => {
    if (!(await asked)) throw new Error('No access to the calendar');
    return operation();
  });
}

/**
 * Finds the app's entries for an event, and never those that the user has written. Finds none if the app may not read
 * the calendar. Ignores other calendars than the default one: they may belong to friends who use the app, too.
 */
async function findEntries(key: EntryKey): Promise<CalendarEvent[]> {
  const { result: access } = await plugin.checkPermission({ scope: CalendarPermissionScope.READ_CALENDAR });
  if (access !== 'granted') return [];
  const notes = await entryNotes();
  const range = { from: key.startDate - minute, to: key.startDate + minute };
  const { result: found } = await reader.listEventsInRange(range);
  const { result: own } = await plugin.getDefaultCalendar({ useFallbackCalendar: true });
  return found.filter(
    (entry) =>
      entry.calendarId === own?.id && isSameEvent(entry, key) && notes.includes(entry.description?.trim() ?? ''),
  );
}

const phoneCalendar: Calendar = {
  askForAccess,
  create: (title) =>
    withAccess(async () => {
      const { result: calendars } = await plugin.listCalendars();
      if (calendars.some((calendar) => calendar.title === title)) return;
      await plugin.createCalendar({ title, accountName: title, ownerAccount: title });
    }),
  write: (entry) =>
    withAccess(async () => {
      const known = await findEntries(entry).catch(() => []);
      if (!known.length) await plugin.createEvent(entry);
    }),
  remove: (key) =>
    inTurn(async () => {
      // The app adds no series. If the user has made one of the entry, iPhones would delete its first date instead.
      const entries = (await findEntries(key)).filter(({ isPartOfSeries }) => !isPartOfSeries);
      if (entries.length) await plugin.deleteEventsById({ ids: entries.map(({ id }) => id) });
    }),
  propose: (entry) =>
    withAccess(async () => {
      const { id } = await plugin.createEventWithPrompt(entry);
      // Android never tells whether the user has saved the entry.
      return isAndroid || id !== null;
    }),
};

/**
 * Browsers have no access to a calendar: `write` only saves the entry in the preferences, and `propose` downloads it
 * as a file.
 */
const browserCalendar: Calendar = {
  askForAccess: async () => true,
  create: async () => {},
  write: (entry) => inTurn(async () => preferences.setJson('calendar', [...(await savedExcept(entry)), entry])),
  remove: (key) => inTurn(async () => preferences.setJson('calendar', await savedExcept(key))),
  async propose(entry) {
    const { ics } = await CapacitorCalendar.createEvent(entry);
    await downloadIcsFile(ics!);
    return true;
  },
};

/** The entries saved in a browser, without that for the given event. */
async function savedExcept(key: EntryKey): Promise<CalendarEntry[]> {
  const entries = await preferences.getJson<CalendarEntry[]>('calendar', [{ title: '', startDate: 0 }]);
  return (entries ?? []).filter((entry) => !isSameEvent(entry, key));
}

/** Returns the state of the calendar permission, without asking the user. */
export async function calendarPermission(): Promise<PermissionState> {
  return (await plugin.checkPermission({ scope: CalendarPermissionScope.WRITE_CALENDAR })).result;
}

export const calendar = isNative ? phoneCalendar : browserCalendar;
