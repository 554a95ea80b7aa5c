/*
 * Taps the booking link of a card for venues with different settings, and checks which call leaves
 * the app's booking code and which events are counted. The services under test come from the
 * injector, while the API client, analytics and the services that open something are fakes. One
 * recorder stands in for both FeedbackService and LinksService, so a test sees the calls to either
 * in a single list.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import type { BookingConfig } from 'app/api/models/booking-config';
import type { Entity } from 'app/api/models/entity';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { LinksService } from 'app/core/utils/links.service';
import { DayPlanService } from 'app/lists/day-plan/day-plan.service';
import { DirectionsService } from 'app/location/directions/directions.service';
import { MenuService } from 'app/venue/menus/menu.service';
import { VenueSharingService } from 'app/venue/venue-sharing.service';
import { PlaceLinksService } from './place-links.service';

const bookingUrl = 'https://example.com/book';
/**
 * The check of the counted events compares with this very object, so the partner's row has to pass
 * it on without a copy.
 */
const partner: BookingConfig = { bookingProvider: 'DESIGNMYNIGHT', bookingProviderUsername: '42' };

type Case = [how: string, place: Entity, config: BookingConfig, counted: string | null, call: unknown[]];

it.each<Case>([
  ['its partner', { bookingUrl }, partner, 'Design My Night', ['openBrowser', expect.stringContaining('venue_id=42')]],
  ['its website', { bookingUrl }, { bookingProvider: 'EMAIL' }, 'External', ['openBrowser', bookingUrl]],
  ['e-mail', {}, { bookingProvider: 'EMAIL', type: 'EMAIL' }, 'Email', ['shareEmail', expect.anything()]],
  ['phone', { phone: '2' }, { type: 'PHONE' }, 'Phone', ['dialNumber', '2']],
  ['a form', {}, { type: 'ENQUIRY' }, null, ['openModal', 'booking', expect.anything(), undefined]],
])('books a venue through %s', async (_, venue, bookingConfig, bookingProvider, call) => {
  const calls: unknown[][] = [];
  const tracked: unknown[][] = [];
  // Takes the method's name first, then returns the fake method. For example, a call of
  // dialNumber('2') is stored as ['dialNumber', '2'].
  const record =
    (name: string) =>
    (...given: unknown[]) =>
      calls.push([name, ...given]);
  const names = ['openBrowser', 'shareEmail', 'dialNumber', 'openModal'];
  const recorder = Object.fromEntries(names.map((name) => [name, record(name)]));
  const place = { ...venue, config: { bookingConfig } };
  // The API client answers each request with the same venue as the card's, so a reload of the
  // venue doesn't change the expected way.
  TestBed.configureTestingModule({
    providers: [
      { provide: GraphqlClient, useValue: { send: () => Promise.resolve({ data: { getEntity: place } }) } },
      ...[FeedbackService, LinksService].map((provide) => ({ provide, useValue: recorder })),
      { provide: AnalyticsService, useValue: { trackEvent: (...event: unknown[]) => tracked.push(event) } },
      ...[DirectionsService, MenuService, DayPlanService, VenueSharingService].map((provide) => ({
        provide,
        useValue: {},
      })),
    ],
  });
  TestBed.inject(PlaceLinksService).onPlaceCardEvent('BOOKING', place);
  // onPlaceCardEvent returns nothing to wait for, so the check repeats until the call has arrived.
  // Comparing the whole list also rules out a second call.
  await vi.waitFor(() => expect(calls).toEqual([call]));
  // A partner's booking is counted once, as a booking. The form's row has null as its provider and
  // expects just the quick link.
  await vi.waitFor(() =>
    expect(tracked).toEqual([
      ...(bookingConfig === partner ? [] : [['Quick Links', { type: 'Venue', link: 'Book' }]]),
      ...(bookingProvider ? [['Booking', { bookingProvider }]] : []),
    ]),
  );
});
