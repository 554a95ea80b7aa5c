import type { PermissionState } from '@capacitor/core';
import { CalendarPermissionScope, CapacitorCalendar, downloadIcsFile } from '@ebarooni/capacitor-calendar';
import { inCallOrder } from '../in-call-order';
import { isAndroid, isNative } from './platform';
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

interface Calendar {
  /** Asks the user for access to the calendar, unless they have already decided. Returns whether access is granted. */
  askForAccess(): Promise<boolean>;
  /** Adds a calendar with this name to the device, unless it already exists. */
  create(title: string): Promise<void>;
  /** Adds the entry to the device's default calendar, without showing it. */
  write(entry: CalendarEntry): Promise<void>;
  /**
   * Opens the entry, so that the user can save it. Returns whether the user saved it. Always returns true on Android
   * and in browsers, which don't report this.
   */
  propose(entry: CalendarEntry): Promise<boolean>;
}

const plugin = phonePlugin('CapacitorCalendar', CapacitorCalendar);

/**
 * The pending request for access to the calendar. All callers share it: a phone ignores a second request during the
 * first one, and Android would ask the user again right after a refusal.
 */
let question: ReturnType<typeof plugin.requestFullCalendarAccess> | undefined;

// Operations run in call order, since the first entry may need the calendar that is being created.
const inTurn = inCallOrder();

async function askForAccess(): Promise<boolean> {
  question ??= plugin.requestFullCalendarAccess().finally(() => (question = undefined));
  return (await question).result === 'granted';
}

function withAccess<T>(operation: () => Promise<T>): Promise<T> {
  const asked = askForAccess();
  return inTurn(async () => {
    if (!(await asked)) throw new Error('No access to the calendar');
    return operation();
  });
}

const phoneCalendar: Calendar = {
  askForAccess,
  create: (title) =>
    withAccess(async () => {
      const { result: calendars } = await plugin.listCalendars();
      if (calendars.some((calendar) => calendar.title === title)) return;
      await plugin.createCalendar({ title, accountName: title, ownerAccount: title });
    }),
  write: (entry) => withAccess(async () => void (await plugin.createEvent(entry))),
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
  async write(entry) {
    const entries = (await preferences.getJson<CalendarEntry[]>('calendar', [{}])) ?? [];
    await preferences.setJson('calendar', [...entries, entry]);
  },
  async propose(entry) {
    const { ics } = await CapacitorCalendar.createEvent(entry);
    await downloadIcsFile(ics!);
    return true;
  },
};

/** Returns the state of the calendar permission, without asking the user. */
export async function calendarPermission(): Promise<PermissionState> {
  return (await plugin.checkPermission({ scope: CalendarPermissionScope.WRITE_CALENDAR })).result;
}

export const calendar = isNative ? phoneCalendar : browserCalendar;
