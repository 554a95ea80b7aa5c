import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { getBookableTableQuery, listBookableTablesQuery, updateBookingsMutation } from 'app/api/documents/bookings';
import { ErrorType, isFailure } from 'app/api/error-type';
import { tryThreeTimes } from 'app/api/look-again';
import type { BookableTable, Bookings } from 'app/api/models/booking';
import type { Entity } from 'app/api/models/entity';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { shuffle } from 'app/core/utils/helpers/random';
import { BookingWriterService, type Outcome } from '../booking-writer.service';
import { CancellationService } from '../cancellation.service';
import type { BookingResult, BookingSubmission } from '../new-booking';
import { momentAt } from '../venue-clock';
import { type FreeTable, daysAround, isInTheWay, timesAround, withFreeTimes } from './free-times';
import { isOffered } from './offered-table';
import { tableTimes } from './table-times';

export interface AvailabilityResult {
  /** Up to six times around the wanted one. */
  availability: Date[];
  tablesAvailable: FreeTable[];
  /** The size of the party, when the venue has no table for so many. */
  noTableFor?: number;
}

const bookingFailed = { header: 'COMMON.ooops', message: 'BOOKING.failed' };

const usualDurationInMinutes = 120;

/** The last time that can be picked for a day, in minutes after midnight. */
const lastPick = 23 * 60 + 45;

const durationAt = (venue: Entity) => venue.config?.bookingConfig?.bookingDurationMins || usualDurationInMinutes;

/** Finds free tables and books them, so that nobody else gets the same. */
@Injectable({ providedIn: 'root' })
export class BookingService extends ApiService {
  private readonly cancellation = inject(CancellationService);
  private readonly feedback = inject(FeedbackService);
  private readonly writer = inject(BookingWriterService);

  /** The free times of the night that begins on `day`; null when they can't be read. */
  async checkAvailability(
    venue: Entity,
    { day, time, people }: { day: string; time: Date; people: number },
  ): Promise<AvailabilityResult | null> {
    const starts = tableTimes(venue, day, new Date());
    if (!starts.length) return { availability: [], tablesAvailable: [] };

    const variables = {
      entityId: venue.id,
      maxPeople: { ge: people },
      filter: { minPeople: { le: people } },
      dateTime: daysAround(starts[0], starts.at(-1)!),
    };
    const found = await this.ask(listBookableTablesQuery, variables, 'guest');
    if (isFailure(found)) return null;

    const tables = found.items
      .filter(isOffered)
      .map((table) => withFreeTimes(table, starts, durationAt(venue)))
      .filter(({ availableSlots }) => availableSlots.length);
    const free = starts.filter((start) => tables.some(({ availableSlots }) => availableSlots.includes(start)));
    const lastOfDay = momentAt(venue, day, lastPick);
    return {
      availability: timesAround(time, free, lastOfDay),
      tablesAvailable: shuffle(tables),
      noTableFor: found.items.some(isOffered) ? undefined : people,
    };
  }

  /** Books the table of the submission, or another one of `tables` that is free at the same time. */
  createBooking(venue: Entity, submission: BookingSubmission, tables: FreeTable[]): Promise<BookingResult> {
    return this.writer.write(venue, submission, usualDurationInMinutes, bookingFailed, async (now, earlier, create) => {
      if (earlier) return this.settle(earlier);
      const tableId = await this.findTable(now, submission, tables);
      if (!tableId) return this.tellTaken('BOOKING.justTakenTryEarlier');
      const booking = await create({ ...submission, tableId });
      return isFailure(booking) ? booking : this.settle(booking);
    });
  }

  /**
   * True when the table has been taken, or withdrawn. One that can't be read counts as free: the booking is checked
   * once more.
   */
  async checkTableHasNotBeenTaken(venue: Entity, { tableId, dateTime }: BookingSubmission): Promise<boolean> {
    const start = new Date(dateTime);
    const table = await this.readTable(tableId!, start);
    if (isFailure(table)) return false;
    if (!isOffered(table)) return true;
    return bookingsOf(table).some((booking) => isInTheWay(booking, start, durationAt(venue)));
  }

  /**
   * Two users may have written at the same time. The booking that was created first stands, unless the other one is
   * confirmed already. Each looks once more after confirming its own, so that one of them always sees the other.
   * True when this one gave way and is deleted again; a failure when nobody can tell.
   */
  async checkDoubleBooking(booking: Bookings): Promise<boolean | ErrorType> {
    const rivals = await this.readRivals(booking);
    if (isFailure(rivals)) return rivals;
    if (rivals.some((rival) => rival.confirmed || isEarlier(rival, booking))) return this.withdraw(booking);

    const confirmed = await tryThreeTimes(() => this.confirm(booking));
    if (isFailure(confirmed)) return confirmed;

    const lateRivals = await this.readRivals(booking);
    if (isFailure(lateRivals)) return lateRivals;
    return lateRivals.some((rival) => isEarlier(rival, booking)) && this.withdraw(booking);
  }

  /** The first of the tables that nobody has taken since the search, beginning with the chosen one. */
  private async findTable(venue: Entity, submission: BookingSubmission, tables: FreeTable[]): Promise<string | null> {
    const ids = new Set([submission.tableId!, ...tables.map(({ id }) => id!)]);
    for (const tableId of ids) {
      if (!(await this.checkTableHasNotBeenTaken(venue, { ...submission, tableId }))) return tableId;
    }
    return null;
  }

  private async settle(booking: Bookings): Promise<Outcome> {
    const hasLost = await this.checkDoubleBooking(booking);
    if (isFailure(hasLost)) return ErrorType.NETWORK;
    return hasLost ? this.tellTaken('BOOKING.justTaken') : { ...booking, confirmed: true };
  }

  private tellTaken(key: string): null {
    void this.feedback.showToast(translate(key), { duration: 3000 });
    return null;
  }

  /** The other bookings that want the table at the same time. */
  private readRivals(booking: Bookings): Promise<Bookings[] | ErrorType> {
    const { id, tableId, dateTimestamp, durationInMinutes } = booking;
    const start = new Date(dateTimestamp!);
    return tryThreeTimes(async () => {
      const table = await this.readTable(tableId!, start);
      if (isFailure(table)) return table;
      const bookings = bookingsOf(table);
      // A list that lacks what was just written may lack others as well.
      if (!bookings.some((other) => other.id === id)) return ErrorType.ERROR;
      return bookings.filter((other) => other.id !== id && isInTheWay(other, start, durationInMinutes!));
    });
  }

  /** The table with its bookings around that time. */
  private readTable(id: string, start: Date): Promise<BookableTable | null | ErrorType> {
    return this.ask(getBookableTableQuery, { id, dateTime: daysAround(start, start) }, 'guest');
  }

  private confirm({ id }: Bookings): Promise<unknown> {
    return this.ask(updateBookingsMutation, { input: { id, confirmed: true } }, 'user');
  }

  private async withdraw({ id }: Bookings): Promise<true | ErrorType> {
    const failure = await tryThreeTimes(() => this.cancellation.deleteRecord('userBookings', id!));
    return failure ?? true;
  }
}

const bookingsOf = (table: BookableTable | null) => table?.bookings?.items ?? [];

function isEarlier(a: Bookings, b: Bookings): boolean {
  return a.createdAt === b.createdAt ? a.id! < b.id! : a.createdAt! < b.createdAt!;
}
