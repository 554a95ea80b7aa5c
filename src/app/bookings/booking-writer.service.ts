import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { createBookingsMutation, getBookingsQuery } from 'app/api/documents/bookings';
import { Drafts } from 'app/api/drafts';
import { ErrorType, isFailure } from 'app/api/error-type';
import { lookAgain, tryThreeTimes } from 'app/api/look-again';
import type { Bookings } from 'app/api/models/booking';
import type { Entity } from 'app/api/models/entity';
import { ownBookings } from 'app/auth/collections/own-bookings';
import { UserCollectionsService } from 'app/auth/collections/user-collections.service';
import { signedInUser } from 'app/auth/signed-in-user';
import { translate } from 'app/core/language/texts';
import { LoggerService } from 'app/core/logging/logger.service';
import { NetworkService } from 'app/core/network/network.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { UsageService } from 'app/core/utils/usage.service';
import { NameQuestionService } from './name/name-question.service';
import { type BookingResult, type BookingSubmission, firstStatus, newBooking } from './new-booking';
import { VenueToBookService } from './venue-to-book.service';
import { isBookedAsBefore } from './ways/booking-way';

/** The keys of what a user is told when there is no booking. */
interface Apology {
  header: string;
  message: string;
}

/** A booking that stands, null when its table went to somebody else, or "NETWORK" when nobody can tell. */
export type Outcome = Bookings | null | ErrorType;

/** Makes a booking at the venue as it is now, or goes on with the one that an earlier try has left behind. */
type Make = (
  venue: Entity,
  earlier: Bookings | null,
  create: (submission: BookingSubmission) => Promise<Bookings | ErrorType>,
) => Promise<Outcome>;

/** Writes the signed-in user's bookings: each of them once, however often it is tried. */
@Injectable({ providedIn: 'root' })
export class BookingWriterService extends ApiService {
  private readonly collections = inject(UserCollectionsService);
  private readonly usage = inject(UsageService);
  private readonly feedback = inject(FeedbackService);
  private readonly logger = inject(LoggerService);
  private readonly nameQuestion = inject(NameQuestionService);
  private readonly network = inject(NetworkService);
  private readonly store = inject(StoreService);
  private readonly venues = inject(VenueToBookService);

  private readonly drafts = new Drafts();

  /**
   * Makes a booking at the venue that a form was filled in for. The user is told when that fails, or when nobody can
   * tell whether it worked.
   */
  async write(
    place: Entity,
    submission: BookingSubmission,
    usualDurationInMinutes: number,
    apology: Apology,
    make: Make = async (_venue, earlier, create) => earlier ?? create(submission),
  ): Promise<BookingResult> {
    if (!(await this.network.checkOnline())) return { code: 'ERROR', data: null };
    await this.nameQuestion.ask();
    const venue = await tryThreeTimes(() => this.venues.read(place));
    if (isFailure(venue)) return this.tellFailed(venue, apology);
    if (!venue || !isBookedAsBefore(place, venue, submission.people)) return { code: 'CHANGED', data: venue };

    const duration = venue.config?.bookingConfig?.bookingDurationMins || usualDurationInMinutes;
    const booking = await this.send(venue, submission, duration, make);
    if (!booking) return { code: 'TABLE_BOOKED', data: null };
    if (booking === ErrorType.NETWORK) return this.tellUnknown(venue);
    if (isFailure(booking)) return this.tellFailed(booking, apology);
    this.keep(booking, venue);
    return { code: 'SUCCESS', data: booking };
  }

  getBooking(id: string): Promise<Bookings | null | ErrorType> {
    return this.ask(getBookingsQuery, { id }, 'user');
  }

  private async send(
    venue: Entity,
    submission: BookingSubmission,
    durationInMinutes: number,
    make: Make,
  ): Promise<Outcome> {
    const user = await signedInUser(this.store);
    // Without the name of its account the venue would never see the booking.
    if (!user || !venue.publisher?.cognitoUsername) return ErrorType.ERROR;
    // Which table it is makes no difference to the user: it can be another one at the next try.
    const wish = { ...submission, tableId: undefined };
    return this.drafts.send([user.id, venue.id, wish], async (id, isFurtherTry) => {
      const earlier = isFurtherTry ? await this.find(id) : null;
      if (isFailure(earlier)) return earlier;
      return make(venue, earlier, (final) => this.create({ id, ...newBooking(venue, final, user, durationInMinutes) }));
    });
  }

  /** Adds a new booking to the user's list, and counts it. */
  private keep(booking: Bookings, venue: Entity): void {
    if (this.store.getObject('currentUser')?.id !== booking.userId) return;
    const { id, title, logo, location, address, city } = venue;
    this.store.updateCounter('bookings', 1);
    this.usage.addVenueCount(venue, 'booked');
    this.collections.add(ownBookings, { ...booking, entity: { id, title, logo, location, address, city } });
  }

  private tellFailed(failure: ErrorType, { header, message }: Apology): BookingResult {
    this.logger.error(failure, 'createBooking');
    void this.feedback.showToast(translate(message), { duration: 3000, header: translate(header) });
    return { code: 'ERROR', data: null };
  }

  /** The message leads to the list where the booking stands if it was made after all. */
  private tellUnknown(venue: Entity): BookingResult {
    const route = ['tabs/tabs/account/bookings', firstStatus(venue)];
    void this.feedback.showToast(translate('BOOKING.unknown'), { duration: 10_000, route });
    return { code: 'UNKNOWN', data: null };
  }

  private async create(booking: Bookings): Promise<Bookings | ErrorType> {
    const written = await this.createOnce(createBookingsMutation, booking);
    if (!isFailure(written)) return booking;
    if (written !== ErrorType.NETWORK) return written;
    return (await lookAgain(() => this.find(booking.id!))) ?? ErrorType.ERROR;
  }

  /** Null only when there is no such booking; "NETWORK" when nobody can tell. */
  private async find(id: string): Promise<Bookings | null | ErrorType> {
    const found = await tryThreeTimes(() => this.getBooking(id));
    return isFailure(found) ? ErrorType.NETWORK : found;
  }
}
