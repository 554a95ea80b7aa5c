import { TestBed } from '@angular/core/testing';
import { StoreService } from 'app/core/store/store.service';
import { dayjs } from 'app/core/utils/helpers/dates';
import { LocalPushService } from 'app/notifications/reminders/local-push.service';
import { BookingWriterService } from './booking-writer.service';
import { CancellationService } from './cancellation.service';
import type { BookingSubmission } from './new-booking';
import { VenueBookingsService } from './venue-bookings.service';

describe('the reminder of a booking', () => {
  const scheduleNotification = vi.fn<LocalPushService['scheduleNotification']>();
  const cancelNotification = vi.fn();
  const cancellation = { isWanted: vi.fn(), delete: vi.fn() };
  const writer = { write: vi.fn() };
  let bookings: VenueBookingsService;

  beforeEach(() => {
    vi.resetAllMocks();
    TestBed.configureTestingModule({
      providers: [
        { provide: BookingWriterService, useValue: writer },
        { provide: CancellationService, useValue: cancellation },
        { provide: LocalPushService, useValue: { scheduleNotification, cancelNotification } },
      ],
    });
    bookings = TestBed.inject(VenueBookingsService);
  });

  afterEach(() => {
    vi.useRealTimers();
    vi.unstubAllEnvs();
  });

  it.each([
    { name: 'three days ahead', now: '2026-03-05T19:00', start: '2026-03-08T20:15', due: '2026-03-07T11:15' },
    { name: 'two days ahead', now: '2026-03-05T19:00', start: '2026-03-07T19:00', due: '2026-03-06T11:00' },
    { name: '47 hours ahead', now: '2026-03-05T19:00', start: '2026-03-07T18:00', due: null },
    { name: '30 hours ahead', now: '2026-03-05T14:15', start: '2026-03-06T20:15', due: null },
    // In the night to 29 March the clocks go forward, on 25 October back.
    { name: 'after a short night', now: '2026-03-27T19:00', start: '2026-03-29T19:00', due: '2026-03-28T11:00' },
    {
      name: 'the day after a short night',
      now: '2026-03-27T19:00',
      start: '2026-03-30T20:15',
      due: '2026-03-29T11:15',
    },
    { name: 'after a long night', now: '2026-10-23T19:00', start: '2026-10-25T18:00', due: null },
  ])('that starts $name is due at $due', async ({ now, start, due }) => {
    vi.stubEnv('TZ', 'Europe/London');
    vi.setSystemTime(now);
    await bookings.setBookingLocalNotiication({ id: 'b', entityTitle: 'Salt', dateTimestamp: Date.parse(start) });
    const times = scheduleNotification.mock.calls.map(([{ at }]) => dayjs(at).format('YYYY-MM-DDTHH:mm'));
    expect(times).toEqual(due ? [due] : []);
  });

  it.each([
    { name: 'comes with a booking that stands', stands: true, user: 'ann', isSet: true },
    { name: 'is not for the next user of the phone', stands: true, user: 'ben', isSet: false },
    { name: 'is missing when nobody knows of a booking', stands: false, user: 'ann', isSet: false },
  ])('$name', async ({ stands, user, isSet }) => {
    TestBed.inject(StoreService).setObject('currentUser', { id: user });
    const booking = {
      id: 'b',
      userId: 'ann',
      entityTitle: 'Salt',
      dateTimestamp: dayjs().add(3, 'day').hour(19).minute(30).valueOf(),
    };
    writer.write.mockResolvedValue(stands ? { code: 'SUCCESS', data: booking } : { code: 'UNKNOWN', data: null });
    await bookings.createBooking({} as BookingSubmission, {});
    const texts = scheduleNotification.mock.calls.map(([{ body }]) => body);
    expect(texts).toEqual(isSet ? ['Your Zelk booking at Salt is tomorrow at 7:30 pm'] : []);
  });

  it.each([
    { isWanted: true, isDeleted: true },
    { isWanted: true, isDeleted: false },
    { isWanted: false, isDeleted: false },
  ])('goes only when the booking is cancelled: %j', async ({ isWanted, isDeleted }) => {
    cancellation.isWanted.mockResolvedValue(isWanted);
    cancellation.delete.mockResolvedValue(isDeleted);
    expect(await bookings.cancelBooking({ id: 'b' })).toBe(isDeleted);
    expect(cancellation.delete).toHaveBeenCalledTimes(isWanted ? 1 : 0);
    expect(cancelNotification.mock.calls).toEqual(isDeleted ? [['b']] : []);
  });
});
