/** Time zone of the browser and backend tests: that of Cape Town, where most of the demo data belongs. */
process.env['TZ'] = 'Africa/Johannesburg';

/** Start time of these tests, fixed because demo data and app depend on the date; `TEST_TIME` sets another one. */
const start = process.env['TEST_TIME'] ?? '2026-05-20T12:00';

/** Shifts the clock of the process or page that runs this function. Time then passes as usual. */
function shiftClock(milliseconds: number): void {
  const { now } = Date;
  Date.now = () => now() + milliseconds;
  globalThis.Date = new Proxy(Date, {
    construct: (date, parts, newTarget) => Reflect.construct(date, parts.length ? parts : [date.now()], newTarget),
  });
}

const shift = Date.parse(start) - Date.now();

/** Script that sets the clock of a page to the time of the tests. */
export const clockOfPages = `(${shiftClock})(${shift})`;

// Sets the clock of this process, too, and so of the local backend that it starts. Tests load this file before any
// other (`node --import`), because demo data computes its dates when it is imported.
shiftClock(shift);
