/*
 * Runs `cancelBooking` against a fake `CancellationService` to check that the user's answer
 * decides whether a deletion is attempted, and that the deletion's outcome is what the caller
 * gets.
 */
import { TestBed } from '@angular/core/testing';
import { BookingWriterService } from './booking-writer.service';
import { CancellationService } from './cancellation.service';
import { VenueBookingsService } from './venue-bookings.service';

it.each([
  { isWanted: true, isDeleted: true },
  { isWanted: true, isDeleted: false },
  { isWanted: false, isDeleted: false },
])('a booking is cancelled only when its user is sure: %j', async ({ isWanted, isDeleted }) => {
  const cancellation = { isWanted: vi.fn().mockResolvedValue(isWanted), delete: vi.fn().mockResolvedValue(isDeleted) };
  TestBed.configureTestingModule({
    providers: [
      { provide: BookingWriterService, useValue: {} },
      { provide: CancellationService, useValue: cancellation },
    ],
  });
  // In the second case the user agrees but the deletion fails, so the result must be false
  // although `delete` was called.
  expect(await TestBed.inject(VenueBookingsService).cancelBooking({ id: 'b' })).toBe(isDeleted);
  expect(cancellation.delete).toHaveBeenCalledTimes(isWanted ? 1 : 0);
});
