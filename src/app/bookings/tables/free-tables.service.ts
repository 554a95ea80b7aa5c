import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { getBookableTableQuery, listBookableTablesQuery, updateBookingsMutation } from 'app/api/documents/bookings';
import { ErrorType, isFailure } from 'app/api/error-type';
import type { BookableTable, Bookings } from 'app/api/models/booking';
import type { Entity } from 'app/api/models/entity';
import { tryThreeTimes } from 'app/api/retries';
import { shuffle } from 'app/core/utils/helpers/random';
import { usualMinutesAtTable } from 'app/shared/usual-booking-length';
import { CancellationService } from '../cancellation.service';
import type { BookingSubmission } from '../new-booking';
import { momentAt } from '../venue-clock';
import { type FreeTable, daysAround, isInTheWay, timesAround, withFreeTimes } from './free-times';
import { isOffered, seats } from './offered-table';
import { tableTimes, tablesAt } from './table-times';
import { isAnswered } from './unsettled-table';

export interface AvailabilityResult {
  /** Up to six times around the wanted one. */
  availability: Date[];
  tablesAvailable: FreeTable[];
  /** The size of the party, when the venue has no table for so many. */
  noTableFor?: number;
}

/** The last time that can be picked for a day, in minutes after midnight. */
const lastPick = 23 * 60 + 45;

const durationAt = (venue: Entity) => venue.config?.bookingConfig?.bookingDurationMins || usualMinutesAtTable;

/** Finds free tables, and sees to it that no two parties keep the same. */
@Injectable({ providedIn: 'root' })
export class FreeTablesService extends ApiService {
  private readonly cancellation = inject(CancellationService);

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

  /**
   * True when the table has been taken or withdrawn, or is no longer meant for such a party. One that can't be read
   * counts as free: the booking is checked once more.
   */
  async checkTableHasNotBeenTaken(venue: Entity, { tableId, dateTime, people }: BookingSubmission): Promise<boolean> {
    const start = new Date(dateTime);
    const table = await this.readTable(tableId!, start);
    if (isFailure(table)) return false;
    if (!isOffered(table) || !seats(table, people)) return true;
    return bookingsOf(table).some((booking) => isInTheWay(booking, start, durationAt(venue)));
  }

  /**
   * Two users may have written at the same time. The booking that was created first stands, unless the other one is
   * confirmed already. Each looks once more after confirming its own, so that one of them always sees the other. From
   * then on it gives way only to an earlier one: the venue may seat others there as well.
   * True when this one gave way and is deleted again; a failure when nobody can tell. One stands that its venue has
   * written to since, and so does one whose table is gone. After the `end` nothing is written: the user's list goes on.
   */
  async checkDoubleBooking(booking: Bookings, end?: AbortSignal): Promise<boolean | ErrorType> {
    if (isAnswered(booking)) return false;
    if (!booking.confirmed) {
      const rivals = await this.readRivals(booking);
      if (isFailure(rivals)) return rivals;
      if (rivals.some((rival) => rival.confirmed || isEarlier(rival, booking))) return this.withdraw(booking, end);

      const confirmed = await write(() => this.confirm(booking), end);
      if (isFailure(confirmed)) return confirmed;
    }

    const lateRivals = await this.readRivals(booking);
    if (isFailure(lateRivals)) return lateRivals;
    return lateRivals.some((rival) => isEarlier(rival, booking)) && this.withdraw(booking, end);
  }

  /** Another of the tables that were free at that time, and still are; null when there is none. */
  async findOther(venue: Entity, submission: BookingSubmission, tables: FreeTable[]): Promise<string | null> {
    for (const { id: tableId } of tablesAt(new Date(submission.dateTime), tables)) {
      if (tableId === submission.tableId) continue;
      if (!(await this.checkTableHasNotBeenTaken(venue, { ...submission, tableId }))) return tableId!;
    }
    return null;
  }

  /** The other bookings that want the table at the same time. */
  private readRivals(booking: Bookings): Promise<Bookings[] | ErrorType> {
    const { id, tableId, dateTimestamp, durationInMinutes } = booking;
    const start = new Date(dateTimestamp!);
    return tryThreeTimes(async () => {
      const table = await this.readTable(tableId!, start);
      if (isFailure(table)) return table;
      if (!table) return [];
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

  private async withdraw({ id }: Bookings, end?: AbortSignal): Promise<true | ErrorType> {
    return (await write(() => this.cancellation.deleteRecord('userBookings', id!), end)) ?? true;
  }
}

const write = <T>(work: () => Promise<T | ErrorType>, end?: AbortSignal) =>
  tryThreeTimes(async () => (end?.aborted ? ErrorType.NETWORK : work()));

const bookingsOf = (table: BookableTable) => table.bookings?.items ?? [];

function isEarlier(a: Bookings, b: Bookings): boolean {
  return a.createdAt === b.createdAt ? a.id! < b.id! : a.createdAt! < b.createdAt!;
}
