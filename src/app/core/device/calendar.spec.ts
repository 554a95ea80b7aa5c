/*
 * Runs the phone version of `calendar` on a played iPhone, whose calendar is a JSON list in
 * `sessionStorage`. `has` fills that list, the operations under test change it, and `entries` or
 * `ids` read it back. `phoneCalls` collects the calls to the plugin, and `phoneAnswers` replaces
 * single answers; both start empty for each test.
 */
import type { Calendar, CalendarEntry } from './calendar';

const start = Date.parse('2026-03-05T20:00:00Z');
const jazz: CalendarEntry = {
  title: 'Jazz',
  location: 'Zododu Bar',
  description: 'Zelk Event',
  startDate: start,
  endDate: start + 60 * 60 * 1000,
};
const joined = { ...jazz, title: 'Zelk Event: Jazz' };

describe('the calendar of a phone', () => {
  let calendar: Calendar;
  const entries = () => JSON.parse(sessionStorage['calendar'] as string) as (CalendarEntry & { id: string })[];
  // An entry's position becomes its id, so `ids` tells which ones are left. The entry's own fields
  // come last and can override `calendarId`.
  const has = (...known: object[]) =>
    (sessionStorage['calendar'] = JSON.stringify(
      known.map((entry, id) => ({ id: `${id}`, calendarId: 'default', ...entry })),
    ));
  const calls = () => globalThis.phoneCalls!.map(({ name }) => name.replace('CapacitorCalendar.', ''));
  const ids = () => entries().map(({ id }) => id);

  beforeAll(async () => {
    // Import the module again, since it chooses the phone when it is imported.
    vi.resetModules();
    history.replaceState(null, '', '?device=ios');
    ({ calendar } = await import('./calendar'));
  });

  beforeEach(() => {
    globalThis.phoneAnswers = {};
    globalThis.phoneCalls = [];
  });

  afterAll(() => {
    sessionStorage.clear();
    globalThis.phoneAnswers = undefined;
    history.replaceState(null, '', '?');
    vi.resetModules();
  });

  it.each<{ does: 'finds' | 'ignores'; entry: string; known: object }>([
    { does: 'finds', entry: 'added when the user joined the event', known: joined },
    { does: 'finds', entry: 'added by a tap', known: jazz },
    { does: 'finds', entry: 'added in Afrikaans', known: { ...joined, description: 'Zelk-geleentheid' } },
    { does: 'finds', entry: 'that lost its seconds', known: { ...joined, startDate: start - 30_000 } },
    { does: 'ignores', entry: 'written by the user', known: { ...jazz, description: null } },
    { does: 'ignores', entry: 'in a calendar that a friend shares', known: { ...joined, calendarId: 'shared' } },
    { does: 'ignores', entry: 'for another event', known: { ...joined, title: 'Zelk Event: Jazz Brunch' } },
    { does: 'ignores', entry: 'for another date', known: { ...joined, startDate: start - 60 * 60 * 1000 } },
  ])('$does an entry $entry', async ({ does, known }) => {
    has(known);
    await calendar.write(jazz);
    expect(entries()).toHaveLength(does === 'finds' ? 1 : 2);

    // Start afresh, since `write` has added a second entry in the "ignores" cases.
    has(known);
    await calendar.remove(jazz);
    expect(ids()).toEqual(does === 'finds' ? [] : ['0']);
  });

  it('deletes all duplicates, but no series that the user has made of an entry', async () => {
    has(joined, jazz, { ...jazz, isPartOfSeries: true }, jazz);
    await calendar.remove(jazz);
    expect(ids()).toEqual(['2']);
  });

  it('has the entry after adding, removing and adding it again without waiting', async () => {
    has();
    // Each call takes its place in the queue at once: the first adds `joined`, `remove` deletes
    // it, the third adds it again, and the last finds it and adds nothing.
    await Promise.all([calendar.write(joined), calendar.remove(jazz), calendar.write(joined), calendar.write(jazz)]);
    expect(entries()).toMatchObject([joined]);
  });

  it('adds an entry if the calendar can’t be read', async () => {
    has();
    globalThis.phoneAnswers = {
      // A getter creates the rejected promise only when it is read, so it can't count as unhandled
      // before. `write` then treats the calendar as having no known entry.
      get 'CapacitorCalendar.listEventsInRange'() {
        return Promise.reject(new Error('unreadable'));
      },
    };
    await calendar.write(jazz);
    expect(entries()).toHaveLength(1);
  });

  it('adds an entry without asking for full access if an iPhone only allows adding', async () => {
    has();
    globalThis.phoneAnswers = {
      get 'CapacitorCalendar.checkPermission'() {
        // The answer depends on the scope of the latest call: "granted" for writing lets
        // `requestAccess` skip the full request, while "prompt" for reading makes `findEntries`
        // return nothing.
        const { scope } = globalThis.phoneCalls!.at(-1)!.args[0] as { scope: string };
        return { result: scope === 'writeCalendar' ? 'granted' : 'prompt' };
      },
    };
    await calendar.write(jazz);
    expect(entries()).toHaveLength(1);
    expect(calls()).not.toContain('requestFullCalendarAccess');
  });

  it('doesn’t ask for access to remove an entry', async () => {
    delete sessionStorage['calendar'];
    await calendar.remove(jazz);
    // `findEntries` stops after this check, so nothing is listed or deleted.
    expect(calls()).toEqual(['checkPermission']);
  });
});
