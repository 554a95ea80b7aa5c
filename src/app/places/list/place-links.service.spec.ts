import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import type { BookingConfig } from 'app/api/models/booking-config';
import type { Entity } from 'app/api/models/entity';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { UtilsService } from 'app/core/utils/utils.service';
import { UserPlacesListService } from 'app/lists/user-places-list.service';
import { DirectionsService } from 'app/venue/directions/directions.service';
import { MenuService } from 'app/venue/menus/menu.service';
import { VenueSharingService } from 'app/venue/venue-sharing.service';
import { PlaceLinksService } from './place-links.service';

const bookingUrl = 'https://example.com/book';
const partner: BookingConfig = { bookingProvider: 'DESIGNMYNIGHT', bookingProviderUsername: '42' };
const email = 'hello@example.com';

type Case = [how: string, place: Entity, config: BookingConfig, counted: string | null, call: unknown[]];

it.each<Case>([
  ['its partner', { bookingUrl }, partner, 'Design My Night', ['openBrowser', expect.stringContaining('venue_id=42')]],
  ['its website', { bookingUrl }, { bookingProvider: 'EMAIL' }, 'External', ['openBrowser', bookingUrl]],
  [
    'the address for bookings',
    { email },
    { bookingProvider: 'EMAIL', bookingEmails: ['table@example.com'] },
    'Email',
    ['shareEmail', expect.objectContaining({ to: ['table@example.com'] })],
  ],
  [
    'its general address',
    { email },
    { bookingProvider: 'EMAIL', bookingEmails: [], type: 'PHONE' },
    'Email',
    ['shareEmail', expect.objectContaining({ to: [email] })],
  ],
  ['phone', { phone: '2' }, { type: 'PHONE', bookingPhoneNumber: '1' }, 'Phone', ['dialNumber', '1']],
  ['its general number', { phone: '2' }, { type: 'PHONE' }, 'Phone', ['dialNumber', '2']],
  ['a call that has no number', {}, { type: 'PHONE' }, 'Phone', ['showToast', 'BOOKING.noPhoneNumber', 3000]],
  [
    'a free table',
    {},
    { type: 'BOOKING', bookingProvider: 'ZELK' },
    null,
    ['openModal', 'booking-system-modal', expect.anything(), undefined],
  ],
  [
    "another provider's form",
    {},
    { type: 'ENQUIRY', bookingProvider: 'OPENTABLE' },
    null,
    ['openModal', 'booking', expect.anything(), 'large-overlay-modal'],
  ],
])('books by %s', (_, venue, bookingConfig, bookingProvider, call) => {
  const calls: unknown[][] = [];
  const tracked: unknown[][] = [];
  const record =
    (name: string) =>
    (...given: unknown[]) =>
      calls.push([name, ...given]);
  const names = ['openBrowser', 'shareEmail', 'dialNumber', 'showToast', 'openModal'];
  TestBed.configureTestingModule({
    providers: [
      { provide: UtilsService, useValue: Object.fromEntries(names.map((name) => [name, record(name)])) },
      { provide: AnalyticsService, useValue: { trackEvent: (...event: unknown[]) => tracked.push(event) } },
      { provide: TranslateService, useValue: { instant: (key: string) => key } },
      ...[DirectionsService, MenuService, UserPlacesListService, VenueSharingService].map((provide) => ({
        provide,
        useValue: {},
      })),
    ],
  });
  TestBed.inject(PlaceLinksService).onPlaceCardEvent('BOOKING', { ...venue, config: { bookingConfig } });
  expect(calls).toEqual([call]);
  expect(tracked).toEqual([
    ...(bookingConfig === partner ? [] : [['Quick Links', { type: 'Venue', link: 'Book' }]]),
    ...(bookingProvider ? [['Booking', { bookingProvider }]] : []),
  ]);
});
