/*
 * Drives the request form through its buttons, inside a bare ion-modal element and with its
 * services replaced by mocks. What the form emits as a wish is merged and set again as its wanted
 * input, so that choices last from one tap to the next. Tests that send a request set the reply
 * first, tap, and then wait for the answer before they look at the result.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { setIcons } from 'app/core/icons';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { dayjs } from 'app/core/utils/helpers/dates';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import { BookingService } from '../booking.service';
import type { WantedBooking } from '../form/wanted-booking';
import { BookingDispatchService } from '../ways/booking-dispatch.service';
import { RequestForm } from './request-form.component';

describe('request form', () => {
  let fixture: ComponentFixture<RequestForm>;
  let modal: HTMLIonModalElement;
  const createBooking = vi.fn();
  const trackEvent = vi.fn();
  const check = vi.fn();
  const dismiss = vi.fn();
  const bookAnew = vi.fn();
  const showToast = vi.fn();

  const venue = { id: 'bar', title: 'Bar' };
  // Three days ahead, so 19:30 hasn't passed at whatever hour the tests run. The venue has no
  // opening hours, for which the form offers 10:00 to 21:45.
  const day = dayjs().add(3, 'day').startOf('day');

  let wanted: WantedBooking;
  function want(wishes: WantedBooking): void {
    wanted = wishes;
    fixture.componentRef.setInput('wanted', wanted);
  }

  const text = () => (fixture.nativeElement as HTMLElement).textContent!;

  // Finds a button by its text or, for those with only an icon, by its label. It must be rendered
  // already.
  function tap(title: string, times = 1): void {
    const buttons = fixture.nativeElement.querySelectorAll('button, ion-button') as NodeListOf<HTMLElement>;
    const button = Array.from(buttons).find(
      (each) => each.textContent!.trim() === title || each.getAttribute('aria-label') === title,
    )!;
    // Doesn't render between the clicks, so a double tap hits the same button before the form can
    // react on screen.
    while (times--) button.click();
    fixture.detectChanges();
  }

  // The timeout runs after the promises that are already settled have been worked off, so the form
  // has handled the mocked reply by the time it is rendered.
  async function answer(): Promise<void> {
    await new Promise((resolve) => setTimeout(resolve));
    fixture.detectChanges();
  }

  beforeAll(setIcons);

  beforeEach(() => {
    vi.resetAllMocks();
    // The reset above also removes return values, so the user has to be signed in again for each
    // test.
    check.mockReturnValue(true);
    TestBed.configureTestingModule({
      providers: [
        { provide: AnalyticsService, useValue: { trackEvent } },
        { provide: BookingDispatchService, useValue: { bookAnew } },
        { provide: FeedbackService, useValue: { showToast } },
        { provide: SignInFirstService, useValue: { check } },
        { provide: BookingService, useValue: { createBooking } },
      ],
    });
    fixture = TestBed.createComponent(RequestForm);
    modal = Object.assign(document.createElement('ion-modal'), { dismiss });
    // Must happen before the first rendering: the form's effect then looks for the closest
    // ion-modal and sets its canDismiss.
    modal.append(fixture.nativeElement);
    fixture.componentRef.setInput('venue', venue);
    want({ people: 4, day: day.format('YYYY-MM-DD'), time: '19:30' });
    fixture.componentInstance.wish.subscribe((changes) => want({ ...wanted, ...changes }));
    fixture.detectChanges();
  });

  // Four people and three more make seven, which the new limit cuts to six. 20:15 remains because
  // it lies within the new hours, from 20:00 to 02:00.
  it("keeps the user's choices within the new limits if the venue changes", () => {
    tap('One more', 3);
    tap('20:15');
    const late = { open: 20, close: 2 };
    const openHours = { [day.format('dddd').toLowerCase()]: late };
    fixture.componentRef.setInput('venue', { ...venue, openHours, minBookingLimit: 2, maxBookingLimit: 6 });
    tap('Book');
    expect(text()).toContain('6 people');
    expect(text()).toContain('20:15');
  });

  // The form moves on to the first day that can be booked and drops the time chosen for the past
  // one. 21:45 is the last time on offer; from 21:00 the first day is tomorrow, so the button is
  // there late in the evening too.
  it('selects no time if the wanted day has passed', () => {
    want({ day: dayjs().subtract(1, 'day').format('YYYY-MM-DD'), time: '21:45' });
    fixture.detectChanges();
    expect(fixture.nativeElement.querySelector('[aria-pressed=true]')).toBeNull();
    tap('21:45');
    expect(fixture.nativeElement.querySelector('[aria-pressed=true]')?.textContent.trim()).toBe('21:45');
  });

  // The time is missing from the emitted wish because it hasn't changed. It would be emitted as
  // undefined only if the wanted day had passed.
  it("emits only the latest choice, so that it can't undo one that isn't rendered yet", () => {
    const changes = vi.fn();
    fixture.componentInstance.wish.subscribe(changes);
    tap('One more');
    expect(changes).toHaveBeenCalledExactlyOnceWith({ day: day.format('YYYY-MM-DD'), people: 5 });
  });

  // A failed request leaves the summary open, so the same button sends it again. The second try
  // carries the id of the first, which the form gets back through its wanted input.
  it('sends a request once on a double tap, sends it again after a failure, and counts only success', async () => {
    tap('Book');
    createBooking.mockResolvedValueOnce({ code: 'ERROR', data: null });
    const keep = vi.fn();
    fixture.componentInstance.wish.subscribe(keep);
    tap('Request Booking', 2);
    await answer();
    // The form emits a wish just before each request, so a single wish means that the second tap
    // was ignored.
    expect(keep).toHaveBeenCalledOnce();
    const first = { isRetry: false, dateTime: day.hour(19).minute(30).format(), people: 4, timeString: '19:30' };
    expect(createBooking.mock.calls).toEqual([[venue, expect.objectContaining(first)]]);
    expect(trackEvent).not.toHaveBeenCalled();

    createBooking.mockResolvedValueOnce({ code: 'SUCCESS', data: { status: 'PENDING', dateTimestamp: +day } });
    tap('Request Booking');
    await answer();
    const [[, { id }], [, again]] = createBooking.mock.calls;
    expect(again).toMatchObject({ id, isRetry: true });
    expect(text()).toContain('Please note this booking is not yet confirmed.');
    expect(trackEvent).toHaveBeenCalledOnce();
    expect(dismiss).not.toHaveBeenCalled();
  });

  it('the back button leads from the summary to the form, and closes the modal from there', async () => {
    // Asks canDismiss as Ionic does for the back button. The default is read anew at each call,
    // because the form replaces canDismiss when it switches between form and summary.
    const goBack = ({ canDismiss } = modal) =>
      typeof canDismiss === 'function' ? canDismiss(undefined, 'backdrop') : canDismiss;
    tap('Book');
    expect(await goBack()).toBe(false);
    // Runs the effect that sets canDismiss back to true. Without it, the next call would still get
    // the summary's handler and return false.
    fixture.detectChanges();
    expect(fixture.nativeElement.querySelector('[aria-pressed=true]').textContent.trim()).toBe('19:30');
    expect(await goBack()).toBe(true);
  });

  it('closes if the outcome is unknown', async () => {
    tap('Book');
    createBooking.mockResolvedValueOnce({ code: 'UNKNOWN', data: null });
    tap('Request Booking');
    await answer();
    expect(dismiss).toHaveBeenCalledOnce();
  });

  // The reply's data, here null, is passed on to bookAnew after the modal has been closed.
  it('closes and offers another way to book if the venue no longer takes such requests', async () => {
    tap('Book');
    createBooking.mockResolvedValueOnce({ code: 'CHANGED', data: null });
    tap('Request Booking');
    await answer();
    expect(dismiss).toHaveBeenCalledOnce();
    expect(bookAnew).toHaveBeenCalledExactlyOnceWith(venue, null);
  });

  it('sends nothing if the chosen time has passed while the summary was open', async () => {
    tap('Book');
    // Without fake timers, this changes only the date, so the timeout in answer still works. 19:31
    // is one minute after the chosen start.
    vi.setSystemTime(day.hour(19).minute(31).toDate());
    tap('Request Booking');
    // Can follow the tap at once, as the form compares the start with the clock before it waits
    // for anything.
    vi.useRealTimers();
    await answer();
    expect(createBooking).not.toHaveBeenCalled();
    expect(showToast.mock.lastCall![0]).toContain('This time has passed');
  });

  // The form saves the choices and stops before sending. The summary stays open, so its time can
  // still be read.
  it('asks a guest to sign in before anything is sent', async () => {
    check.mockReturnValue(false);
    tap('Book');
    tap('Request Booking');
    await answer();
    expect(createBooking).not.toHaveBeenCalled();
    expect(text()).toContain('19:30');
  });
});
