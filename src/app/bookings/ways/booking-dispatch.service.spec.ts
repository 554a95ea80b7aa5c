import { TestBed } from '@angular/core/testing';
import type { BookingConfig } from 'app/api/models/booking-config';
import type { Entity } from 'app/api/models/entity';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { LinksService } from 'app/core/utils/links.service';
import { BookingDispatchService } from './booking-dispatch.service';
import type { BookingWay } from './booking-way';

const email = 'hello@example.com';
const publisher = { phone: '3' };
const params = { guests: '4' };
const enquiryTo = (address: string) => expect.objectContaining({ to: [address] });
const form = expect.objectContaining({ params });

const cases: [BookingWay, Entity, BookingConfig, unknown[]][] = [
  [
    'partner',
    {},
    { bookingProviderUsername: '42' },
    ['openBrowser', expect.stringContaining('venue_id=42&num_people=4&')],
  ],
  ['email', { email }, { bookingEmails: ['table@example.com'] }, ['shareEmail', enquiryTo('table@example.com')]],
  ['email', { email }, { bookingEmails: [] }, ['shareEmail', enquiryTo(email)]],
  ['phone', { phone: '2', publisher }, { bookingPhoneNumber: '1' }, ['dialNumber', '1']],
  ['phone', { phone: '2', publisher }, {}, ['dialNumber', '2']],
  ['phone', { publisher }, {}, ['dialNumber', '3']],
  ['phone', {}, {}, ['showToast', "We don't have a phone number for this place.", { duration: 3000 }]],
  ['booking', {}, { bookingProvider: 'ZELK' }, ['openModal', 'booking', form, undefined]],
  ['booking', {}, { bookingProvider: 'OPENTABLE' }, ['openModal', 'booking', form, 'large-overlay-modal']],
];

it.each(cases)('books by %s: %j with %j', async (way, venue, bookingConfig, call) => {
  const calls: unknown[][] = [];
  const recorder = new Proxy(
    {},
    {
      get:
        (_, name) =>
        (...given: unknown[]) =>
          void calls.push([name, ...given]),
    },
  );
  TestBed.configureTestingModule({
    providers: [
      { provide: AnalyticsService, useValue: { trackEvent: () => undefined } },
      ...[FeedbackService, LinksService].map((provide) => ({ provide, useFactory: () => recorder })),
    ],
  });
  await TestBed.inject(BookingDispatchService).dispatch(way, { ...venue, config: { bookingConfig } }, params);
  expect(calls).toEqual([call]);
});

it('counts no booking when the user turns back at the notice', async () => {
  const trackEvent = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: AnalyticsService, useValue: { trackEvent } },
      { provide: FeedbackService, useValue: {} },
      { provide: LinksService, useValue: { openBrowser: () => Promise.resolve(false) } },
    ],
  });
  const venue = { bookingUrl: 'https://example.com/book' };
  expect(await TestBed.inject(BookingDispatchService).dispatch('website', venue)).toBe(false);
  expect(trackEvent).not.toHaveBeenCalled();
});
