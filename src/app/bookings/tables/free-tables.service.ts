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
  /** The free times around the wanted one, usually up to six. */
  availability: Date[];
  tablesAvailable: FreeTable[];
  /** The party size, if the venue has no table for that many people. */
  noTableFor?: number;
}

/** The last time that the time picker offers for a day, in minutes after midnight. */
const lastPick = 23 * 60 + 45;

const durationAt = (venue: Entity) => venue.config?.bookingConfig?.bookingDurationMins || usualMinutesAtTable;

/** Finds free tables, and makes sure that no two bookings keep the same table at the same time. */
@Injectable({ providedIn: 'root' })
export class FreeTablesService extends ApiService {
  private readonly cancellation = inject(CancellationService);

  /** The free times of a day, including those after midnight. Null if they can't be read. */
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
   * Contrary to its name, returns true if the table can't be booked any more. Returns false if the request fails, since
   * `checkDoubleBooking` checks the table again after the booking.
   */
  async checkTableHasNotBeenTaken(venue: Entity, { tableId, dateTime, people }: BookingSubmission): Promise<boolean> {
    const start = new Date(dateTime);
    const table = await this.readTable(tableId!, start);
    if (isFailure(table)) return false;
    if (!isOffered(table) || !seats(table, people)) return true;
    return bookingsOf(table).some((booking) => isInTheWay(booking, start, durationAt(venue)));
  }

  /**
   * Deletes this booking if its table belongs to another user, who booked it at almost the same moment. Returns true if
   * the booking was deleted, false if it stays, and a failure if that is unknown.
   */
  async checkDoubleBooking(booking: Bookings, end?: AbortSignal): Promise<boolean | ErrorType> {
    if (isAnswered(booking)) return false;
    if (!booking.confirmed) {
      const rivals = await this.readRivals(booking);
      if (isFailure(rivals)) return rivals;
      // The booking that was created first keeps the table, unless the other one is already confirmed.
      if (rivals.some((rival) => rival.confirmed || isEarlier(rival, booking))) return this.withdraw(booking, end);

      const confirmed = await write(() => this.confirm(booking), end);
      if (isFailure(confirmed)) return confirmed;
    }

    // After confirming, check again: another user's app may have confirmed a booking of this table at the same moment.
    // Ignore bookings created after this one: the venue may have given the table to other guests meanwhile.
    const lateRivals = await this.readRivals(booking);
    if (isFailure(lateRivals)) return lateRivals;
    return lateRivals.some((rival) => isEarlier(rival, booking)) && this.withdraw(booking, end);
  }

  /** The id of another table that is free at the time the user wants to book; null if there is none. */
  async findOther(venue: Entity, submission: BookingSubmission, tables: FreeTable[]): Promise<string | null> {
    for (const { id: tableId } of tablesAt(new Date(submission.dateTime), tables)) {
      if (tableId === submission.tableId) continue;
      if (!(await this.checkTableHasNotBeenTaken(venue, { ...submission, tableId }))) return tableId!;
    }
    return null;
  }

  /** The other bookings of the table that overlap with this one. */
  private readRivals(booking: Bookings): Promise<Bookings[] | ErrorType> {
    const { id, tableId, dateTimestamp, durationInMinutes } = booking;
    const start = new Date(dateTimestamp!);
    return tryThreeTimes(async () => {
      const table = await this.readTable(tableId!, start);
      if (isFailure(table)) return table;
      if (!table) return [];
      const bookings = bookingsOf(table);
      // A list without this booking is stale, and may lack others too: retry.
      if (!bookings.some((other) => other.id === id)) return ErrorType.ERROR;
      return bookings.filter((other) => other.id !== id && isInTheWay(other, start, durationInMinutes!));
    });
  }

  /** Loads the table, with its bookings on the days around `start`. Null if the table was deleted. */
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

/**
 * Sends a change to a booking, up to three times until it succeeds, but not after `end` has aborted. If the change
 * fails, `UnsettledTablesService` checks the booking's table again later.
 */
const write = <T>(work: () => Promise<T | ErrorType>, end?: AbortSignal) =>
  tryThreeTimes(async () => (end?.aborted ? ErrorType.NETWORK : work()));

const bookingsOf = (table: BookableTable) => table.bookings?.items ?? [];

function isEarlier(a: Bookings, b: Bookings): boolean {
  return a.createdAt === b.createdAt ? a.id! < b.id! : a.createdAt! < b.createdAt!;
}
