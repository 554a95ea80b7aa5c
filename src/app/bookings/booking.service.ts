import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { createBookingsMutation, getBookingsQuery } from 'app/api/documents/bookings';
import { RecordStatus } from 'app/api/enums/app-enums';
import { ErrorType, isFailure, orNull } from 'app/api/error-type';
import type { Bookings } from 'app/api/models/booking';
import type { Entity } from 'app/api/models/entity';
import { withTimeout } from 'app/api/reach';
import { retryUntilFound, tryThreeTimes, waitFor } from 'app/api/retries';
import { ownBookings } from 'app/auth/collections/own-bookings';
import { UserCollectionsService } from 'app/auth/collections/user-collections.service';
import { signedInUser } from 'app/auth/signed-in-user';
import { translate } from 'app/core/language/texts';
import { LoggerService } from 'app/core/logging/logger.service';
import { NetworkService } from 'app/core/network/network.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { uuidv4 } from 'app/core/utils/helpers/random';
import { UsageService } from 'app/core/utils/usage.service';
import { usualMinutesAtTable, usualMinutesOfRequest } from 'app/shared/usual-booking-length';
import { bookingTimeout } from './booking-timeout';
import { NameQuestionService } from './name/name-question.service';
import { type BookingResult, type BookingSubmission, firstStatus, newBooking } from './new-booking';
import { SecondBookingService } from './second-booking.service';
import { FreeTablesService } from './tables/free-tables.service';
import type { FreeTable } from './tables/free-times';
import { hasTable } from './tables/unsettled-table';
import { UnsettledTablesService } from './tables/unsettled-tables.service';
import { VenueToBookService } from './venue-to-book.service';
import { isBookedAsBefore } from './ways/booked-as-before';

/** A booking that is ready to be sent, or that an earlier try has created. */
interface Plan {
  venue: Entity;
  /** Another booking that the user already has at this venue, for the same daytime or evening. */
  other?: Bookings;
  isWritten: boolean;
  /**
   * Returns the booking's record. Call this right before sending, since a new record gets its creation time here. If
   * two users book the same table, the creation times decide who keeps it.
   */
  booking(): Bookings;
}

/** Called if the booking can't be sent. Shows a toast if necessary, and returns the outcome for the form. */
type Refusal = () => BookingResult;

const none = (code: 'TABLE_BOOKED' | 'ERROR' | 'UNKNOWN') => ({ code, data: null });

/** Creates the signed-in user's bookings. A retry never creates a duplicate. */
@Injectable({ providedIn: 'root' })
export class BookingService extends ApiService {
  private readonly collections = inject(UserCollectionsService);
  private readonly usage = inject(UsageService);
  private readonly feedback = inject(FeedbackService);
  private readonly freeTables = inject(FreeTablesService);
  private readonly logger = inject(LoggerService);
  private readonly nameQuestion = inject(NameQuestionService);
  private readonly network = inject(NetworkService);
  private readonly secondBooking = inject(SecondBookingService);
  private readonly store = inject(StoreService);
  private readonly unsettled = inject(UnsettledTablesService);
  private readonly venues = inject(VenueToBookService);

  /** The ids of bookings that haven't been sent yet. */
  private readonly unsent = new Set<string>();

  private readonly counted = new Set<string>();

  /**
   * Books the table in `submission` or, if it is taken, another one of the free `tables`. Without `tables`, sends the
   * venue a booking request. Shows a toast if the booking fails or its outcome is unknown.
   */
  async createBooking(place: Entity, submission: BookingSubmission, tables?: FreeTable[]): Promise<BookingResult> {
    if (!submission.isRetry) this.unsent.add(submission.id);
    if (!(await this.network.checkOnline())) return none('ERROR');
    await this.nameQuestion.ask();

    const begun = Date.now();
    const tooLate: Refusal = () =>
      this.unsent.has(submission.id)
        ? this.showFailure(ErrorType.NETWORK, tables)
        : this.showUnknown(place, submission.id);
    const plan = await withTimeout(() => this.prepare(place, submission, tables), bookingTimeout).catch(() => tooLate);
    // Milliseconds left for sending the booking. They are calculated before the app asks the user about a second
    // booking, so that the time for answering doesn't count.
    const timeLeft = begun + 2 * bookingTimeout - Date.now();
    if (typeof plan === 'function') return plan();
    const { venue, other, isWritten } = plan;
    if (other && !(await this.secondBooking.isWanted(venue, other))) return none('ERROR');

    const booking = plan.booking();
    this.unsettled.atForm = booking.id;
    const code = await withTimeout((end) => this.book(booking, isWritten, end), timeLeft).catch(
      () => 'UNKNOWN' as const,
    );
    this.unsettled.atForm = undefined;
    if (code === 'UNKNOWN') return this.showUnknown(venue, booking.id!);
    if (code === 'ERROR') return this.showFailure(code, tables);
    if (code === 'TABLE_BOOKED') return this.showTaken('BOOKING.justTaken');
    this.feedback.clearToast(booking.id!);
    return { code: 'SUCCESS', data: this.addToOwnBookings(booking, venue) };
  }

  getBooking(id: string): Promise<Bookings | null | ErrorType> {
    return this.findOwn(getBookingsQuery, id);
  }

  /**
   * Loads in parallel everything that could prevent the booking. If an earlier attempt has already created the booking,
   * that booking is used, unless the venue has declined it.
   */
  private async prepare(place: Entity, submission: BookingSubmission, tables?: FreeTable[]): Promise<Plan | Refusal> {
    const user = await signedInUser(this.store);
    if (!user) return () => this.showFailure(ErrorType.ERROR, tables);
    const reading = this.secondBooking.findFirst(place, submission, user.id!);
    const [earlier, venue, isTaken] = await Promise.all([
      this.unsent.has(submission.id) ? null : this.find(submission.id),
      tryThreeTimes(() => this.venues.read(place)),
      !!tables && this.freeTables.checkTableHasNotBeenTaken(place, submission),
    ]);
    if (isFailure(earlier)) return () => this.showUnknown(place, submission.id);
    const isDeclined = earlier?.status === RecordStatus.INACTIVE;
    if (earlier && !isDeclined) return { venue: orNull(venue) ?? place, isWritten: true, booking: () => earlier };

    if (isFailure(venue)) return () => this.showFailure(venue, tables);
    if (!venue || !isBookedAsBefore(place, venue, submission)) return () => ({ code: 'CHANGED', data: venue });
    // The booking's `owners` include the venue's account name. Without this name, the venue would never see the
    // booking.
    if (!venue.publisher?.cognitoUsername) return () => this.showFailure(ErrorType.ERROR, tables);
    const tableId = isTaken ? await this.freeTables.findOther(venue, submission, tables!) : submission.tableId;
    if (tableId === null) return () => this.showTaken('BOOKING.justTakenTryEarlier');

    const id = isDeclined ? uuidv4() : submission.id;
    const usualMinutes = tables ? usualMinutesAtTable : usualMinutesOfRequest;
    return {
      venue,
      // The search for another booking of the user may be slow, and rarely finds one: wait at most a second for it.
      other: await Promise.race([reading, waitFor(1000).then(() => undefined)]),
      isWritten: false,
      booking: () => newBooking(venue, { ...submission, id, tableId }, user, usualMinutes),
    };
  }

  /** Creates the booking unless it exists, then checks that no other booking has its table. */
  private async book(booking: Bookings, isWritten: boolean, end: AbortSignal): Promise<BookingResult['code']> {
    const failure = isWritten ? null : await this.write(booking, end);
    if (failure) return failure === ErrorType.NETWORK ? 'UNKNOWN' : 'ERROR';
    const hasLost = hasTable(booking) && (await this.freeTables.checkDoubleBooking(booking, end));
    if (isFailure(hasLost)) return 'UNKNOWN';
    return hasLost ? 'TABLE_BOOKED' : 'SUCCESS';
  }

  /** Creates the booking. Resolves to null if the booking now exists, and otherwise to the failure. */
  private async write(booking: Bookings, end: AbortSignal): Promise<ErrorType | null> {
    this.unsent.delete(booking.id!);
    const written = await this.createOnce(createBookingsMutation, booking, end);
    if (written !== ErrorType.NETWORK) return isFailure(written) ? written : null;
    const found = await retryUntilFound(() => this.find(booking.id!));
    if (isFailure(found)) return found;
    return found ? null : ErrorType.ERROR;
  }

  /** Returns the booking, null if it doesn't exist, or "NETWORK" if the request fails. */
  private async find(id: string): Promise<Bookings | null | ErrorType> {
    const found = await tryThreeTimes(() => this.getBooking(id));
    return isFailure(found) ? ErrorType.NETWORK : found;
  }

  /**
   * Adds the new booking to the user's list, and increases the booking counters. They increase only once per booking,
   * even if both a retry and the search in the background find it.
   */
  private addToOwnBookings(written: Bookings, venue: Entity): Bookings {
    const booking = hasTable(written) ? { ...written, confirmed: true } : written;
    if (this.store.getObject('currentUser')?.id === booking.userId) {
      const { id, title, logo, location, address, city } = venue;
      if (!this.counted.has(booking.id!)) {
        this.counted.add(booking.id!);
        this.store.updateCounter('bookings', 1);
        this.usage.addVenueCount(venue, 'booked');
      }
      const listed = this.store.getList('userBookings')?.items.find((other) => other.id === booking.id);
      // If the venue has answered before the app got the response to its request, the list may contain the answer.
      if (listed && listed.updatedAt! > booking.updatedAt!) return listed;
      this.collections.add(ownBookings, { ...booking, entity: { id, title, logo, location, address, city } });
    }
    return booking;
  }

  private showTaken(key: string): BookingResult {
    void this.feedback.showToast(translate(key), { duration: 3000 });
    return none('TABLE_BOOKED');
  }

  private showFailure(failure: ErrorType, tables?: FreeTable[]): BookingResult {
    const [header, message] = tables ? ['ooops', 'failed'] : ['oooops', 'requestFailed'];
    this.logger.error(failure, 'createBooking');
    const options = { duration: 3000, header: translate(`COMMON.${header}`) };
    void this.feedback.showToast(translate(`BOOKING.${message}`), options);
    return none('ERROR');
  }

  /**
   * Handles a booking with an unknown outcome: shows a toast that opens the list of bookings, and looks for the booking
   * in the background.
   */
  private showUnknown(venue: Entity, id: string): BookingResult {
    this.unsettled.settleWhenFound(id, (booking) => this.addToOwnBookings(booking, venue));
    const route = ['tabs/tabs/account/bookings', firstStatus(venue)];
    void this.feedback.showToast(translate('BOOKING.unknown'), { duration: 10_000, route, about: id });
    return none('UNKNOWN');
  }
}
