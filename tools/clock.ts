/** Where the tests of browser and backend take place: in the city that most of the demo data is about. */
process.env['TZ'] = 'Africa/Johannesburg';

/** When they take place, since demo data and app follow the calendar. `TEST_TIME` tries another time. */
const start = process.env['TEST_TIME'] ?? '2026-05-20T12:00';

/** Shifts the clock wherever it runs; time goes on from there. */
function shiftClock(milliseconds: number): void {
  const { now } = Date;
  Date.now = () => now() + milliseconds;
  globalThis.Date = new Proxy(Date, {
    construct: (date, parts, newTarget) => Reflect.construct(date, parts.length ? parts : [date.now()], newTarget),
  });
}

const shift = Date.parse(start) - Date.now();

/** Gives a page the time of the tests. */
export const clockOfPages = `(${shiftClock})(${shift})`;

// The clock holds for this process, too, and with it for the local backend that it starts. Tests load this file before any other one
// (`node --import`), since some import demo data, which takes its dates when it is loaded.
shiftClock(shift);
