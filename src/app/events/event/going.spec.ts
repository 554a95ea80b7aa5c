/*
 * Changes the user's event list from outside and checks that `Going` then asks the attendance
 * service again. The stubbed route carries no date, and the service first answers false, then
 * true.
 */
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import { StoreService } from 'app/core/store/store.service';
import { EMPTY } from 'rxjs';
import { AttendanceService } from '../attendance/attendance.service';
import { Going } from './going';

it.each(['INACTIVE', 'PENDING'] as const)(
  'shows that the user goes once a table request has accepted an invitation with the status %s',
  async (status) => {
    const isUserAttending = vi.fn().mockResolvedValue(false);
    TestBed.configureTestingModule({
      providers: [
        Going,
        { provide: AttendanceService, useValue: { isUserAttending } },
        { provide: ActivatedRoute, useValue: { queryParams: EMPTY, snapshot: { queryParams: {} } } },
      ],
    });
    const store = TestBed.inject(StoreService);
    const going = TestBed.inject(Going);
    const event = { id: 'dinner' };
    const list = (answer: 'ACTIVE' | typeof status) =>
      store.setList('userEvents', { items: [{ id: 'ann#dinner', event, status: answer }], nextToken: null });
    going.event.set(event);
    list(status);
    // Wait for the first answer before changing the stub. Otherwise the first check could already
    // return true, and the test would say nothing about a second one.
    await vi.waitFor(() => expect(going.isGoing()).toBe(false));

    isUserAttending.mockResolvedValue(true);
    // The entry keeps its id, and only its status changes. `Going` notices because it joins the
    // ids of accepted entries only: the result changes from an empty string to 'ann#dinner'.
    list('ACTIVE');
    await vi.waitFor(() => expect(going.isGoing()).toBe(true));
  },
);
