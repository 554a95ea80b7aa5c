import { Component, ElementRef, computed, effect, inject, input, output, signal } from '@angular/core';
import type { Bookings } from 'app/api/models/booking';
import type { Entity } from 'app/api/models/entity';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { now } from 'app/core/clock';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { dateText } from 'app/core/utils/helpers/date-texts';
import { DatePicker } from 'app/shared/date-picker/date-picker.component';
import { hearSteps } from 'app/shared/hear-steps';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { injectSending } from 'app/shared/sending';
import { SharedModule } from 'app/shared/shared.module';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import { BookingService } from '../booking.service';
import { BookingMade } from '../form/booking-made.component';
import { BookingWishes } from '../form/booking-wishes.component';
import { NoTimes } from '../form/no-times.component';
import { PartySize } from '../form/party-size.component';
import { PickedValue } from '../form/picked-value.component';
import { type ChosenVisit, type WantedBooking, nextTry, wayBackToForm } from '../form/wanted-booking';
import { type BookingForm, type BookingResult, submissionOf } from '../new-booking';
import { peopleText } from '../people.pipe';
import { clockAt, dateAt } from '../venue-clock';
import { BookingDispatchService } from '../ways/booking-dispatch.service';
import { RequestSummary } from './request-summary.component';
import { firstRequestDay, requestTimes } from './request-times';
import { TimeRow } from './time-row.component';

const timeFormat = 'HH:mm';

/** Sends a venue a booking request. The user chooses people, day, time and wishes, then checks a summary. */
@Component({
  selector: 'request-form',
  imports: [
    SharedModule,
    BookingMade,
    BookingWishes,
    DatePicker,
    ModalHeader,
    NoTimes,
    PartySize,
    PickedValue,
    RequestSummary,
    TimeRow,
  ],
  templateUrl: './request-form.component.html',
  styleUrl: './request-form.component.scss',
})
export class RequestForm {
  private readonly analytics = inject(AnalyticsService);
  private readonly bookings = inject(BookingService);
  private readonly feedback = inject(FeedbackService);
  private readonly signInFirst = inject(SignInFirstService);
  private readonly sending = injectSending();
  private readonly ways = inject(BookingDispatchService);

  readonly venue = input.required<Entity>();
  readonly wanted = input.required<WantedBooking>();

  readonly wish = output<WantedBooking>();
  readonly sent = output();

  protected readonly isPickingDay = signal(false);
  /** The booking in the summary, for the user to check; null while the form is shown. */
  protected readonly toCheck = signal<BookingForm | null>(null);
  protected readonly isSending = this.sending.isSending;
  protected readonly made = signal<Bookings | null>(null);

  protected readonly people = computed(() => {
    const { minBookingLimit, maxBookingLimit } = this.venue();
    const people = this.wanted().people ?? (minBookingLimit || 2);
    return Math.min(people, maxBookingLimit || Infinity);
  });

  private readonly openedAt = new Date();
  private readonly firstDayAtOpening = computed(() => firstRequestDay(this.venue(), this.openedAt));
  protected readonly firstDay = computed(() => later(this.firstDayAtOpening(), dateAt(this.venue(), now())));
  private readonly wantedDay = computed(() => this.wanted().day ?? this.firstDayAtOpening());
  protected readonly day = computed(() => later(this.wantedDay(), this.firstDay()));
  protected readonly times = computed(() => requestTimes(this.venue(), this.day(), now()));
  protected readonly start = computed(() => {
    // If the chosen day has passed, the form shows the first day that can still be booked, without a selected time.
    if (this.day() > this.wantedDay()) return undefined;
    return this.times().find((start) => this.clock(start) === this.wanted().time);
  });

  /** The date to show. If the selected time is after midnight, it is the date of the next day. */
  protected readonly date = computed(() => {
    const start = this.start();
    const format = 'dddd, D MMM';
    return start ? dateText(start, format, this.venue()) : dateText(this.day(), format);
  });

  protected readonly clock = (time: Date) => clockAt(this.venue(), time).format(timeFormat);

  constructor() {
    hearSteps(() => !!this.toCheck());
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    effect(() => {
      const modal = host.closest('ion-modal');
      const isChecking = !!this.toCheck() && !this.made();
      if (modal && !this.isSending()) modal.canDismiss = isChecking ? this.backToForm : true;
    });
  }

  /** On the summary, the back button returns to the form instead of closing the modal. */
  private readonly backToForm = async (_data: unknown, role?: string): Promise<boolean> => {
    if (role !== 'backdrop') return true; // Ionic passes this role for the back button
    this.toCheck.set(null);
    return false;
  };

  /** Saves the user's changes, and the day that the form shows. */
  protected choose(changes: WantedBooking): void {
    // If the chosen day has passed, the form shows a later one. Remove the time, which was chosen for the past day.
    const isLaterDay = this.day() > this.wantedDay();
    this.wish.emit({ day: this.day(), ...(isLaterDay && { time: undefined }), ...changes });
  }

  protected showLimit(): void {
    const people = peopleText(this.venue().maxBookingLimit);
    void this.feedback.showToast(translate('BOOKING.mostPeople', { people }), { duration: 2000 });
  }

  protected checkBooking(): void {
    const start = this.start();
    if (start) this.toCheck.set({ ...this.wanted(), start, people: this.people(), day: this.day() });
  }

  protected async makeBooking(form: BookingForm): Promise<void> {
    if (form.start < new Date()) {
      this.toCheck.set(null);
      void this.feedback.showToast(translate('BOOKING.timePassed'), { duration: 3000 });
      return;
    }
    const venue = this.venue();
    const chosen = { people: form.people, day: form.day, time: this.clock(form.start) };
    if (!this.signInFirst.check(undefined, wayBackToForm(venue, form))) {
      // Save the choices: signing in may close the form, which then opens again with them.
      this.wish.emit(chosen);
      return;
    }
    const result = await this.sending.send(() => this.send(venue, chosen, form.start));
    if (result?.code === 'SUCCESS') {
      this.analytics.trackEvent('Booking', { bookingProvider: 'Zelk Trovane' });
      this.made.set(result.data);
      this.sent.emit();
    } else if (result?.code === 'UNKNOWN') {
      void this.sending.close();
    } else if (result?.code === 'CHANGED') {
      await this.sending.close();
      void this.ways.bookAnew(venue, result.data);
    }
  }

  private send(venue: Entity, chosen: ChosenVisit, start: Date): Promise<BookingResult> {
    const next = nextTry(this.wanted(), chosen);
    this.wish.emit(next.wish);
    return this.bookings.createBooking(venue, submissionOf(venue, start, next, timeFormat));
  }
}

const later = (day: string, other: string) => (day > other ? day : other);
