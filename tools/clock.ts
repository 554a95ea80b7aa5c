/** Time zone of the browser and backend tests. Most of the demo data is set in Cape Town. */
process.env['TZ'] = 'Africa/Johannesburg';

/**
 * The time at which the browser and backend tests start. It is fixed, since the demo data and the app depend on the
 * date. `TEST_TIME` sets another time.
 */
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

// Sets the clock of the test process, which also runs the local backend. Tests load this file before any other
// (`node --import`), because demo data computes its dates when it is imported.
shiftClock(shift);
