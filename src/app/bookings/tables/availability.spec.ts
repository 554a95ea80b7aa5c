/*
 * Runs the search for free tables with a fixed date and a fake server answer. Each case checks how
 * many times come back, and whether the result says that the venue has no table for the party.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import type { BookableTable } from 'app/api/models/booking';
import type { Entity } from 'app/api/models/entity';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { momentAt } from '../venue-clock';
import { FreeTablesService } from './free-tables.service';

const friday = '2026-06-05';
const venue: Entity = {
  openHours: { friday: { open: 18, close: 20 } },
  config: { bookingConfig: { bookingDurationMins: 120 } },
};
const time = momentAt(venue, friday, 18 * 60);
/**
 * Takes a table at 18:00, the wanted time, so a venue with only this table has nothing left.
 */
const booked = { items: [{ dateTimestamp: time.getTime(), status: 'ACTIVE' as const }], nextToken: null };

afterEach(() => vi.useRealTimers());

// A taken table still counts as large enough, so noTableFor stays undefined there; toEqual treats
// a missing key like undefined.
it.each<[string, BookableTable[], { times: number; noTableFor?: number }]>([
  ['one table is free', [{ bookings: booked }, {}], { times: 1 }],
  ['all tables are taken', [{ bookings: booked }], { times: 0 }],
  ['no table is large enough', [], { times: 0, noTableFor: 12 }],
  ['the only large table was withdrawn', [{ status: 'INACTIVE' }], { times: 0, noTableFor: 12 }],
])('finds the times for twelve people when %s', async (_, items, expected) => {
  // Puts the clock four days before the Friday, so that its times still lie ahead.
  vi.setSystemTime('2026-06-01');
  const send = () => Promise.resolve({ data: { listEntityBookingTablesByMaxPeople: { items } } });
  TestBed.configureTestingModule({
    providers: [
      { provide: GraphqlClient, useValue: { send } },
      { provide: FeedbackService, useValue: {} },
    ],
  });
  const found = await TestBed.inject(FreeTablesService).checkAvailability(venue, { day: friday, time, people: 12 });
  expect({ times: found?.availability.length, noTableFor: found?.noTableFor }).toEqual(expected);
});
