/*
 * Checks the booking summary modal in two table-driven tests. The first puts a booking in the real
 * store, takes it out again, and counts how often the modal is dismissed and a toast shown,
 * depending on what the reloaded record turns out to be. The second renders the real footer at two
 * moments, shortly after the booked time begins and exactly when it ends, and compares the
 * button's text. Both replace the services with small mocks and leave out the templates that don't
 * matter to them.
 */
import { TestBed } from '@angular/core/testing';
import type { Bookings, TableBookingRequest } from 'app/api/models/booking';
import type { Event } from 'app/api/models/event';
import { setIcons } from 'app/core/icons';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { BookingService } from '../booking.service';
import { CancellationService } from '../cancellation.service';
import { TableService } from '../table.service';
import { BookingSummaryComponent } from './booking-summary.modal';
import { TableSummary } from './summary/table-summary.component';
import { VenueSummary } from './summary/venue-summary.component';

setIcons();

afterEach(() => void vi.useRealTimers());

/**
 * Without the type `TABLE`, the component reads this record through `getBooking`, so an empty
 * `TableService` mock is enough.
 */
const booking: Bookings = { id: 'dinner', status: 'ACTIVE' };

// A truthy `record`, whether a booking or an error such as `NETWORK`, must keep the modal open.
// Only `null` means that the booking is gone.
it.each([
  { name: 'stays open if the booking is over', record: booking, isTold: false },
  { name: 'stays open if the request fails', record: 'NETWORK', isTold: false },
  { name: 'shows a toast if cancelled elsewhere', record: null, isTold: true },
  { name: 'shows no toast if cancelled here', record: null, isHere: true, isTold: false },
  { name: 'shows no toast if the table was taken', record: null, isWithdrawn: true, isTold: false },
])('when the booking leaves the list, the summary $name', async ({ record, isHere, isWithdrawn, isTold }) => {
  const showToast = vi.fn();
  // A modal can be dismissed only once, so later calls resolve to false. In the `isHere` case,
  // `hasDeleted` returns false, and this second result is all that holds back the toast.
  const dismiss = vi.fn().mockResolvedValueOnce(true).mockResolvedValue(false);
  const getBooking = vi.fn().mockResolvedValue(record);
  // Serves both as the mocked service method behind the button and, when called directly, as a
  // cancellation from elsewhere that merely empties the list.
  const cancelBooking = async () => {
    store.setList('userBookings', { items: [], nextToken: null });
    return true;
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: BookingService, useValue: { getBooking } },
      { provide: FeedbackService, useValue: { showToast } },
      { provide: TableService, useValue: {} },
      { provide: CancellationService, useValue: { cancelBooking, hasDeleted: () => !!isWithdrawn } },
    ],
  });
  TestBed.overrideTemplate(BookingSummaryComponent, '<button (click)="giveUp()"></button>');
  const store = TestBed.inject(StoreService);
  store.setList('userBookings', { items: [booking], nextToken: null });
  const fixture = TestBed.createComponent(BookingSummaryComponent);
  // The component has to sit inside an `ion-modal` element, since the `dismiss` calls counted
  // below are made on that element.
  Object.assign(document.createElement('ion-modal'), { dismiss }).append(fixture.nativeElement);
  fixture.componentRef.setInput('booking', booking);
  await fixture.whenStable();
  // The first value of `listed` is skipped, so opening a listed booking loads nothing.
  expect(getBooking).not.toHaveBeenCalled();

  if (isHere) (fixture.nativeElement as HTMLElement).querySelector('button')!.click();
  else await cancelBooking();
  await vi.waitFor(() => expect(getBooking).toHaveBeenCalled());
  await fixture.whenStable();
  expect(showToast).toHaveBeenCalledTimes(isTold ? 1 : 0);
  // For a cancellation made here, `giveUp` and `closeCancelled` each dismiss once, which makes two
  // calls.
  expect(dismiss).toHaveBeenCalledTimes(record ? 0 : isHere ? 2 : 1);
});

const cancel = 'Cancel Your Booking';
const remove = 'Remove This Booking';
/**
 * Venue booking and event both start at 19:00. The event ends at 20:30, and so does the booking,
 * which lasts 90 minutes.
 */
const dateTimestamp = Date.parse('2026-05-22T19:00Z');
const event = { startDate: '2026-05-22T19:00Z', endDate: '2026-05-22T20:30Z' };
const tableAt = (changes: Event): TableBookingRequest => ({
  type: 'TABLE',
  table: { title: 'Table 4', event: { ...event, ...changes } },
});
const table = tableAt({});

// A case without `after` expects no footer at all once the time is over. For example, at 19:01 a
// pending venue booking has already expired and can be removed, while a pending table can still be
// cancelled until 20:30.
it.each<{ name: string; booking: Bookings | TableBookingRequest; before: string; after?: string }>([
  { name: 'an active booking until it ends', booking: { status: 'ACTIVE', dateTimestamp }, before: cancel },
  { name: 'a pending booking', booking: { status: 'PENDING', dateTimestamp }, before: remove, after: remove },
  { name: 'an inactive booking', booking: { status: 'INACTIVE', dateTimestamp }, before: remove, after: remove },
  { name: 'an active table until it ends', booking: { ...table, status: 'ACTIVE' }, before: cancel },
  { name: 'a pending table until it ends', booking: { ...table, status: 'PENDING' }, before: cancel, after: remove },
  { name: 'an inactive table', booking: { ...table, status: 'INACTIVE' }, before: remove, after: remove },
  {
    name: 'a table for a deleted event',
    booking: { ...tableAt({ status: 'DELETED' }), status: 'ACTIVE' },
    before: remove,
    after: remove,
  },
])('offers "$before" for $name', async ({ booking, ...offers }) => {
  // Only `Date` is faked. Timers stay real, so that waiting for the fixture still works. The clock
  // starts at 19:01.
  vi.useFakeTimers({ toFake: ['Date'], now: dateTimestamp + 60_000 });
  // One object stands in for all four services. It returns the booking if the modal reloads it, so
  // that the modal doesn't take it for cancelled.
  const reader = { getBooking: () => booking, getTable: () => booking };
  const services = [BookingService, CancellationService, FeedbackService, TableService];
  TestBed.configureTestingModule({ providers: services.map((provide) => ({ provide, useValue: reader })) });
  TestBed.overrideTemplate(TableSummary, '').overrideTemplate(VenueSummary, '');
  const fixture = TestBed.createComponent(BookingSummaryComponent);
  fixture.componentRef.setInput('booking', { id: 'dinner', ...booking });
  await fixture.whenStable();
  const offered = () => (fixture.nativeElement as HTMLElement).querySelector('ion-footer')?.textContent.trim();
  expect(offered()).toBe(offers.before);

  // Exactly 20:30: an end time equal to the current time already counts as over.
  vi.setSystemTime(dateTimestamp + 90 * 60_000);
  // The footer depends on computed signals, which a changed system time alone doesn't rerun, hence
  // this event. `Event` is imported only as a type, so the constructor is the browser's.
  document.dispatchEvent(new Event('visibilitychange'));
  await fixture.whenStable();
  expect(offered()).toBe(offers.after);
});
