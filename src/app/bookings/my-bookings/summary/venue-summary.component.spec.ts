/*
 * Renders the venue summary for bookings in different states and compares the buttons, in order,
 * and the status sentence with what each case expects. Where the calendar button is offered, the
 * test also presses it and checks the exact calendar entry. Each case gives only the fields that
 * matter to it; the rest comes from shared defaults.
 */
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import type { Bookings } from 'app/api/models/booking';
import { CalendarService } from 'app/core/utils/calendar.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { DirectionsService } from 'app/location/directions/directions.service';
import { TaxiService } from 'app/location/directions/taxi.service';
import { SummaryRow } from './summary-row.component';
import { VenueSummary } from './venue-summary.component';

const venue = { id: 'salt', title: 'Salt', location: { lat: 1, lon: 2 } };
/**
 * Merged into each booking. The title is what remains when the venue is deleted, and the notes are
 * there to prove that the summary doesn't show them.
 */
const wishes = { entityTitle: 'Salt', notes: 'By the window' };

const hour = 3600_000;
/**
 * The default start lies ahead, so a case without its own `dateTimestamp` is neither begun nor
 * expired.
 */
const inAnHour = Date.now() + hour;

const calendar = 'Add to your calendar';
const page = 'View Zelk Page';
/**
 * A ride is expected only while the booking can still take place, directions whenever the venue
 * has a location.
 */
const way = ['Directions', 'Order A Ride'];

// A booking lasts 90 minutes. One that began an hour ago has 30 minutes left, so a confirmed one
// keeps all its actions, while a pending one has expired at its start. One that began two hours
// ago ended 30 minutes ago.
it.each<{ name: string; booking: Bookings; offers: string[]; says: string }>([
  {
    name: 'that is confirmed',
    booking: { status: 'ACTIVE', entity: venue },
    offers: [calendar, page, ...way],
    says: 'Your booking has been confirmed.',
  },
  {
    name: 'that is pending',
    booking: { status: 'PENDING', entity: venue },
    offers: [page, ...way],
    says: 'This is a booking enquiry. You will be notified once the booking is confirmed.',
  },
  {
    name: 'that the venue has not answered in time',
    booking: { status: 'PENDING', entity: venue, dateTimestamp: Date.now() - hour },
    offers: [page, 'Directions'],
    says: "The venue didn't answer",
  },
  {
    name: 'that has begun',
    booking: { status: 'ACTIVE', entity: venue, dateTimestamp: Date.now() - hour },
    offers: [calendar, page, ...way],
    says: 'Your booking has been confirmed.',
  },
  {
    name: 'that is over',
    booking: { status: 'ACTIVE', entity: venue, dateTimestamp: Date.now() - 2 * hour },
    offers: [page, 'Directions'],
    says: 'Your booking has been confirmed.',
  },
  {
    name: 'at a venue without a location',
    booking: { status: 'PENDING', entity: { ...venue, location: null } },
    offers: [page],
    says: 'This is a booking enquiry. You will be notified once the booking is confirmed.',
  },
  {
    name: 'at a deleted venue',
    booking: { status: 'ACTIVE' },
    offers: [],
    says: 'Your booking has been confirmed.',
  },
  {
    name: 'that was declined',
    booking: { status: 'INACTIVE', entity: venue },
    offers: [page, 'Directions'],
    says: 'Your booking was not accepted, or was cancelled.',
  },
  {
    name: 'that was declined with a reason',
    booking: { status: 'INACTIVE', venueNotes: 'We are full' },
    offers: [],
    says: 'Salt: We are full',
  },
])('shows the status and the possible actions of a booking $name', async ({ booking, offers, says }) => {
  const addToCalendar = vi.fn();
  // The empty mocks only satisfy injection, as the test presses no button but the calendar's.
  TestBed.configureTestingModule({
    providers: [
      { provide: CalendarService, useValue: { addToCalendar } },
      ...[DirectionsService, FeedbackService, NavController, TaxiService].map((service) => ({
        provide: service,
        useValue: {},
      })),
    ],
  });
  // This test has no icon files.
  TestBed.overrideTemplate(SummaryRow, '<strong>{{ title() }}</strong><ng-content />');
  const fixture = TestBed.createComponent(VenueSummary);
  // The case comes last, so its own fields, such as `dateTimestamp`, override the defaults.
  fixture.componentRef.setInput('booking', { dateTimestamp: inAnHour, ...wishes, ...booking });
  await fixture.whenStable();
  const element = fixture.nativeElement as HTMLElement;
  // Buttons that are summary rows also contain projected text, so only their bold title is
  // compared. Other buttons have no `strong` and are compared whole.
  const buttons = Array.from(element.querySelectorAll('button'), (button) => button.querySelector('strong') ?? button);
  expect(buttons.map(({ textContent }) => textContent.trim())).toEqual(offers);
  expect(element.querySelector('booking-status')!.textContent).toContain(says);
  expect(element.textContent).toContain('Salt');
  expect(element.textContent).not.toContain(wishes.notes);

  // Cases without the calendar button skip the click, and the last expectation then demands that
  // no entry was added.
  buttons.find(({ textContent }) => textContent.trim() === calendar)?.click();
  const start = booking.dateTimestamp ?? inAnHour;
  // The end isn't part of the booking's data here: 1.5 hours after the start is what
  // `bookedFromTo` has to work out.
  const entry = ['Zelk Booking - Salt', 'Salt', new Date(start), new Date(start + 1.5 * hour)];
  await vi.waitFor(() => expect(addToCalendar.mock.calls).toEqual(offers.includes(calendar) ? [entry] : []));
});
