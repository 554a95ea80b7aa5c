import { TestBed } from '@angular/core/testing';
import type { Bookings } from 'app/api/models/booking';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { BookingWriterService } from '../booking-writer.service';
import { CancellationService } from '../cancellation.service';
import { TableService } from '../table.service';
import { BookingSummaryComponent } from './booking-summary.modal';

const booking: Bookings = { id: 'dinner', status: 'ACTIVE' };

it.each([
  { name: 'is over', record: booking, isTold: false },
  { name: "can't be read", record: 'NETWORK', isTold: false },
  { name: 'was cancelled elsewhere', record: null, isTold: true },
  { name: 'was cancelled here', record: null, isHere: true, isTold: false },
])('a booking that leaves the list while it is open, since it $name', async ({ record, isHere, isTold }) => {
  const showToast = vi.fn();
  const dismiss = vi.fn().mockResolvedValueOnce(true).mockResolvedValue(false);
  const getBooking = vi.fn().mockResolvedValue(record);
  const cancel = async () => {
    store.setList('userBookings', { items: [], nextToken: null });
    return true;
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: BookingWriterService, useValue: { getBooking } },
      { provide: FeedbackService, useValue: { showToast } },
      { provide: TableService, useValue: {} },
      { provide: CancellationService, useValue: { cancel } },
    ],
  });
  TestBed.overrideTemplate(BookingSummaryComponent, '<button (click)="giveUp()"></button>');
  const store = TestBed.inject(StoreService);
  store.setList('userBookings', { items: [booking], nextToken: null });
  const fixture = TestBed.createComponent(BookingSummaryComponent);
  Object.assign(document.createElement('ion-modal'), { dismiss }).append(fixture.nativeElement);
  fixture.componentRef.setInput('booking', booking);
  await fixture.whenStable();
  expect(getBooking).not.toHaveBeenCalled();

  if (isHere) (fixture.nativeElement as HTMLElement).querySelector('button')!.click();
  else await cancel();
  await vi.waitFor(() => expect(getBooking).toHaveBeenCalled());
  await fixture.whenStable();
  expect(showToast).toHaveBeenCalledTimes(isTold ? 1 : 0);
});
