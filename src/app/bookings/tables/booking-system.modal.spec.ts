/*
 * Drives the rendered table form by its buttons, with fakes for the services that search, book and
 * check the sign-in. Before each test, the form is opened for a Friday night at a bar that closes
 * at 2 am, so the free time at 12:30 am falls on the next calendar day. The tests follow the form
 * from search to choice to booking, and check what survives a change, a sign-in, a late answer or
 * a failed booking.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { setIcons } from 'app/core/icons';
import { NetworkService } from 'app/core/network/network.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { dayjs } from 'app/core/utils/helpers/dates';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import { BookingService } from '../booking.service';
import { BookingDispatchService } from '../ways/booking-dispatch.service';
import { BookingSystemModalComponent } from './booking-system.modal';
import { FreeTablesService } from './free-tables.service';

describe('table form', () => {
  let fixture: ComponentFixture<BookingSystemModalComponent>;
  const checkAvailability = vi.fn();
  const createBooking = vi.fn();
  const dismiss = vi.fn();
  const bookAnew = vi.fn();

  // Lies 6 days ahead (seen from a Saturday) to 12 days ahead (from a Sunday), so the times of
  // that night have never passed when a test starts.
  const friday = dayjs().startOf('day').add(1, 'week').day(5);
  const afterMidnight = friday.add(1, 'day').minute(30);
  // Both tables are free at 00:30, so the booking test can tell that the form picks the smaller
  // one, 'corner'.
  const found = {
    availability: [afterMidnight.toDate()],
    tablesAvailable: [
      { id: 'hall', maxPeople: 10, availableSlots: [afterMidnight.toDate()] },
      { id: 'corner', maxPeople: 4, availableSlots: [afterMidnight.toDate()] },
    ],
  };

  const text = () => (fixture.nativeElement as HTMLElement).textContent!;

  // Finds a button by its exact text or its aria-label, and throws if there is none. The view is
  // up to date when the promise resolves.
  async function tap(title: string): Promise<void> {
    const buttons = fixture.nativeElement.querySelectorAll('button, ion-button') as NodeListOf<HTMLElement>;
    Array.from(buttons)
      .find((each) => each.textContent!.trim() === title || each.getAttribute('aria-label') === title)!
      .click();
    await settle();
  }

  // The timeout lets promise callbacks that are already due run first, so that change detection
  // sees their results.
  async function settle(): Promise<void> {
    await new Promise((resolve) => setTimeout(resolve));
    fixture.detectChanges();
  }

  beforeAll(setIcons);

  beforeEach(async () => {
    vi.resetAllMocks();
    Element.prototype.scrollIntoView = () => undefined;
    TestBed.configureTestingModule({
      providers: [
        { provide: BookingService, useValue: { createBooking } },
        { provide: FreeTablesService, useValue: { checkAvailability } },
        { provide: FeedbackService, useValue: {} },
        { provide: BookingDispatchService, useValue: { bookAnew } },
        { provide: NetworkService, useValue: { isConnected: () => true } },
        { provide: SignInFirstService, useValue: { check: () => true } },
      ],
    });
    fixture = TestBed.createComponent(BookingSystemModalComponent);
    // Puts the form into an ion-modal whose dismiss function is the mock, so that a test can count
    // how often the form closes its modal.
    Object.assign(document.createElement('ion-modal'), { dismiss }).append(fixture.nativeElement);
    const openHours = { friday: { open: 18, close: 2 } };
    fixture.componentRef.setInput('place', { id: 'bar', publisher: { cognitoUsername: 'barkeeper' }, openHours });
    fixture.componentRef.setInput('params', { date: friday.format('YYYY-MM-DD'), time: '23:45' });
    fixture.detectChanges();
    await settle();
  });

  it('keeps the day, and a chosen time after midnight, when the party grows', async () => {
    checkAvailability.mockResolvedValue(found);
    await tap('Search');
    await tap('12:30 am');
    expect(text()).toContain(afterMidnight.format('ddd, D MMM'));
    await tap('One more');
    await tap('Search');
    const searches = checkAvailability.mock.calls.map(([, { day, time, people }]) => [
      dayjs(day).format('ddd'),
      dayjs(time).format('ddd HH:mm'),
      people,
    ]);
    // 00:30 is on Saturday but belongs to the night that began on Friday. The second search must
    // therefore keep Friday as its day, although the time lies on Saturday.
    expect(searches).toEqual([
      ['Fri', 'Fri 23:45', 1],
      ['Fri', 'Sat 00:30', 2],
    ]);
  });

  it.each([
    { then: 'free', availability: found.availability, chosen: '12:30 am' },
    { then: 'taken', availability: [afterMidnight.add(15, 'minutes').toDate()], chosen: undefined },
  ])('searches automatically after a sign-in, if the chosen time is $then by now', async ({ availability, chosen }) => {
    checkAvailability.mockResolvedValue({ ...found, availability });
    const params = { date: afterMidnight.format('YYYY-MM-DD'), time: '00:30', searched: 'true' };
    fixture.componentRef.setInput('params', params);
    // The form was already initialised without the searched parameter, so this second call is what
    // starts the automatic search.
    fixture.componentInstance.ngOnInit();
    await settle();
    const pressed = (fixture.nativeElement as HTMLElement).querySelector('[aria-pressed=true]');
    // When only 00:45 is free, no button is pressed: the query finds null, and the optional
    // chaining turns that into undefined.
    expect(pressed?.textContent.trim()).toBe(chosen);
  });

  it('ignores search results for a party that has grown meanwhile', async () => {
    let answer!: (result: unknown) => void;
    checkAvailability.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
    await tap('Search');
    await tap('One more');
    // The answer belongs to a search for one person, while the form now asks for two. It must be
    // dropped, and the button must offer a new search.
    answer(found);
    await settle();
    expect(text()).not.toContain('12:30 am');
    expect(text()).toContain('Search');
  });

  it('searches again once the chosen time has passed', async () => {
    checkAvailability.mockResolvedValue(found);
    await tap('Search');
    await tap('12:30 am');
    // At 00:31 the only free time has passed, so the form no longer has a selected slot and the
    // next tap must search instead of booking.
    vi.setSystemTime(afterMidnight.add(1, 'minute').toDate());
    document.dispatchEvent(new Event('visibilitychange'));
    fixture.detectChanges();
    vi.useRealTimers();
    await tap('Search');
    expect(createBooking).not.toHaveBeenCalled();
  });

  // After ERROR the chosen time stays selected, so the user can tap Book again. TABLE_BOOKED
  // discards the search results. UNKNOWN and CHANGED close the modal, and only CHANGED goes on to
  // bookAnew.
  it.each([
    { code: 'ERROR', button: 'Book', closes: 0 },
    { code: 'TABLE_BOOKED', button: 'Search', closes: 0 },
    { code: 'UNKNOWN', button: 'Book', closes: 1 },
    { code: 'CHANGED', button: 'Book', closes: 1, leadsOn: true },
  ])('after $code, shows "$button" and closes the modal $closes times', async ({ code, button, closes, leadsOn }) => {
    checkAvailability.mockResolvedValue(found);
    createBooking.mockResolvedValue({ code, data: null });
    await tap('Search');
    await tap('12:30 am');
    const wishes = fixture.nativeElement.querySelector('ion-textarea') as HTMLElement;
    wishes.dispatchEvent(new CustomEvent('ionInput', { detail: { value: 'No nuts' } }));
    await tap('Book');
    const [, submission] = createBooking.mock.lastCall!;
    expect(submission).toMatchObject({
      dateTime: afterMidnight.format(),
      tableId: 'corner',
      timeString: '12:30 am',
      notes: 'No nuts',
    });
    expect(text()).toContain(button);
    expect(dismiss).toHaveBeenCalledTimes(closes);
    expect(bookAnew).toHaveBeenCalledTimes(leadsOn ? 1 : 0);
  });
});
