/*
 * Renders `NoTimes` with a fixed clock and checks which reason it shows, for today as well as for
 * another day, while the venue and the phone are on different dates.
 */
import { TestBed } from '@angular/core/testing';
import type { OpenHours } from 'app/api/models/opening-hours';
import { NoTimes } from './no-times.component';

const hours = { open: 12, close: 21 };

afterEach(() => vi.useRealTimers());

it.each<[string, string, OpenHours | null, string]>([
  ['is closed today', '2026-06-05', { friday: { ...hours, closed: true } }, 'Closed today'],
  ['has no opening hours', '2026-06-05', null, 'Closed today'],
  ['closes soon', '2026-06-05', { friday: hours }, 'No more times today'],
  ['is open too briefly on another day', '2026-06-08', { monday: hours }, 'no available slots on this day'],
  ['is closed on another day', '2026-06-08', { friday: hours }, 'Closed on Mondays'],
])('explains why there are no times if the venue %s', (_, day, openHours, reason) => {
  // It is still Friday at the venue, but already Saturday on the phone.
  vi.setSystemTime('2026-06-05T20:50+02:00');
  vi.stubEnv('TZ', 'Australia/Sydney');
  const fixture = TestBed.createComponent(NoTimes);
  // The coordinates put the venue at UTC+2, where it is 20:50 on 2026-06-05; in Sydney it is 04:50
  // on 2026-06-06. If the component went by the phone's date, the first three rows would get a
  // reason meant for another day.
  fixture.componentRef.setInput('venue', { openHours, location: { lat: -33.92, lon: 18.42 } });
  fixture.componentRef.setInput('day', day);
  fixture.detectChanges();
  expect((fixture.nativeElement as HTMLElement).textContent).toContain(reason);
  vi.unstubAllEnvs();
});
