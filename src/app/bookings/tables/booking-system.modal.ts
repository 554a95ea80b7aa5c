/*
 * Runs the form for booking a table, in which one button first searches for free times and then
 * books the chosen one. What the form shows is computed from the saved wish, the latest search,
 * the chosen slot and the current time, so values that have passed drop out by themselves.
 * Changing the wish through change() discards the search, which leads the button back to
 * searching. The result of a booking decides whether the form shows the booking, stays open for
 * another try or closes.
 */
import { Component, type OnInit, computed, inject, input, signal } from '@angular/core';
import type { Params } from '@angular/router';
import { ErrorType } from 'app/api/error-type';
import type { Bookings } from 'app/api/models/booking';
import type { Entity } from 'app/api/models/entity';
import { now } from 'app/core/clock';
import { NetworkService } from 'app/core/network/network.service';
import { dateText } from 'app/core/utils/helpers/date-texts';
import { DatePicker } from 'app/shared/date-picker/date-picker.component';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { injectSending } from 'app/shared/sending';
import { SharedModule } from 'app/shared/shared.module';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { BookingService } from '../booking.service';
import { BookingMade } from '../form/booking-made.component';
import { BookingWishes } from '../form/booking-wishes.component';
import { NoTimes } from '../form/no-times.component';
import { PartySize } from '../form/party-size.component';
import { PickedValue } from '../form/picked-value.component';
import { type WantedBooking, injectWantedBooking, nextTry, wayBackToForm } from '../form/wanted-booking';
import { submissionOf } from '../new-booking';
import { clockAt, dateAt } from '../venue-clock';
import { BookingDispatchService } from '../ways/booking-dispatch.service';
import { type AvailabilityResult, FreeTablesService } from './free-tables.service';
import { SlotButtons } from './slot-buttons.component';
import { lastOfDate, smallestTable, tableTimes, wantedTime } from './table-times';

/** A search for free tables. `answer` is undefined while the search is running, and null if it has failed. */
interface Search {
  answer?: AvailabilityResult | null;
}

/** Finds a free table at a venue, and books it. */
@Component({
  selector: 'booking-system-modal',
  imports: [
    SharedModule,
    BookingMade,
    BookingWishes,
    DatePicker,
    ErrorTypeComponent,
    SlotButtons,
    ModalHeader,
    NoTimes,
    PartySize,
    PickedValue,
  ],
  templateUrl: './booking-system.modal.html',
  styleUrl: './booking-system.modal.scss',
})
export class BookingSystemModalComponent implements OnInit {
  private readonly bookings = inject(BookingService);
  private readonly freeTables = inject(FreeTablesService);
  private readonly network = inject(NetworkService);
  private readonly signInFirst = inject(SignInFirstService);
  private readonly sending = injectSending();
  private readonly ways = inject(BookingDispatchService);
  /**
   * Fixed, unlike now(): a form opened on Friday at 23:50 without a chosen day stays on Friday
   * after midnight, as long as that night has times left.
   */
  private readonly openedAt = new Date();

  readonly place = input.required<Entity>();
  readonly params = input<Params | null>();

  private readonly wish = injectWantedBooking(this.place, this.params);
  protected readonly wanted = this.wish.wanted;

  protected readonly least = computed(() => this.place().minBookingLimit || 1);
  protected readonly people = computed(() => {
    // With limits of 2 and 8, no wish gives 2 and a wish for 12 gives 8. A missing or zero maximum
    // means no upper limit; if the limits contradict each other, the maximum wins.
    const people = Math.max(this.wanted().people ?? 0, this.least());
    return Math.min(people, this.place().maxBookingLimit || Infinity);
  });

  /** The chosen day, or today if all times of the chosen day have passed. */
  protected readonly day = computed(() => {
    const day = this.wanted().day ?? dateAt(this.place(), this.openedAt);
    // Days are compared as YYYY-MM-DD text, which sorts by date. Only a past day is replaced;
    // today or a later day without times is kept and shown as closed.
    const isOver = day < this.today() && !tableTimes(this.place(), day, now()).length;
    return isOver ? this.today() : day;
  });
  protected readonly today = computed(() => dateAt(this.place(), now()));

  protected readonly times = computed(() => tableTimes(this.place(), this.day(), now()));
  protected readonly isClosed = computed(() => !this.times().length);
  protected readonly lastPickable = computed(() => lastOfDate(this.place(), this.times()));
  protected readonly time = computed(() => wantedTime(this.place(), this.day(), this.times(), this.wanted().time));
  /** The date to show. If the selected time is after midnight, it is the date of the next day. */
  protected readonly date = computed(() => {
    const time = this.time();
    const format = 'ddd, D MMM';
    return time ? dateText(time, format, this.place()) : dateText(this.day(), format);
  });

  /**
   * Null when there is no search to show. Each search is an object of its own, by which findTables
   * recognises whether it is still the current one.
   */
  private readonly search = signal<Search | null>(null);
  protected readonly isSearching = computed(() => !!this.search() && this.search()!.answer === undefined);
  protected readonly failure = computed(() => {
    // Only null means failure; without a search, or while one is running, the value is undefined.
    if (this.search()?.answer !== null) return null;
    return this.network.isConnected(true) ? ErrorType.ERROR : ErrorType.NETWORK;
  });
  protected readonly noTableFor = computed(() => this.search()?.answer?.noTableFor);
  /** The free times that the search has found. Undefined once all of them have passed: the user has to search again. */
  protected readonly freeTimes = computed(() => {
    const found = this.search()?.answer?.availability;
    const left = found?.filter((time) => time > now());
    // If 18:00 and 18:15 were found, 18:15 is left at 18:05 and the result is undefined at 18:20.
    // An empty answer stays an empty list, so that "nothing is free" differs from "search again".
    return left?.length || !found?.length ? left : undefined;
  });

  /**
   * Must be the very Date object from the search results, because slot compares by identity. An
   * equal Date created by a later search doesn't count as chosen.
   */
  private readonly chosen = signal<Date | undefined>(undefined);
  /** The selected time. Undefined if it has passed or comes from an older search. */
  protected readonly slot = computed(() => this.freeTimes()?.find((time) => time === this.chosen()));

  protected readonly isSending = this.sending.isSending;
  protected readonly isBusy = computed(() => this.isSearching() || this.isSending());
  protected readonly booking = signal<Bookings | null>(null);

  protected readonly picker = signal<'date' | 'time' | null>(null);

  ngOnInit(): void {
    this.wish.open();
    // If the user had to sign in after choosing a time, select that time again if it is still free.
    if (this.params()?.['searched']) void this.findChosen();
  }

  protected format(moment: Date | undefined, format: string): string | undefined {
    return moment && clockAt(this.place(), moment).format(format);
  }

  protected saveWish(changes: WantedBooking): void {
    // Saves the shown day with every change, even if the user never picked it, so that it no
    // longer depends on the default. A day in the changes takes precedence.
    this.wish.save({ day: this.day(), ...changes });
  }

  /** Saves a choice and discards the search results, also those of a search that is still running. */
  protected change(changes: WantedBooking): void {
    this.saveWish(changes);
    this.search.set(null);
  }

  // Closing a picker without a change keeps the search results.
  protected changeDay(date: string): void {
    // Keeps only YYYY-MM-DD if the picker's value also has a time. A new day clears the wanted
    // time as well.
    const day = date.slice(0, 10);
    if (day !== this.day()) this.change({ day, time: undefined });
  }

  protected changeTime(time: string): void {
    if (time !== this.format(this.time(), 'HH:mm')) this.change({ time });
  }

  protected choose(slot: Date): void {
    this.chosen.set(slot);
    // Uses saveWish and not change, which would discard the results that contain this slot.
    this.saveWish({ time: this.format(slot, 'HH:mm') });
  }

  protected checkAvailability(): Promise<void> | void {
    // Ignores taps during a search or a booking, so a double tap can't send two bookings.
    if (this.isBusy()) return;
    const slot = this.slot();
    return slot ? this.makeBooking(slot) : this.findTables();
  }

  private async findTables(): Promise<void> {
    const search: Search = {};
    this.search.set(search);
    const time = this.time();
    const form = time && { day: this.day(), time, people: this.people() };
    const answer = form && (await this.freeTables.checkAvailability(this.place(), form));
    // If a change or a newer search has replaced this one meanwhile, its answer is dropped. An
    // undefined answer, as when there is no time to search for, resets the form; null is kept as a
    // failure.
    if (this.search() === search) this.search.set(answer === undefined ? null : { answer });
  }

  private async findChosen(): Promise<void> {
    await this.findTables();
    const { time } = this.wanted();
    // Compares the time as text, since the wish holds no Date from this search. If the time is
    // taken or the search failed, nothing is selected.
    this.chosen.set(this.freeTimes()?.find((slot) => this.format(slot, 'HH:mm') === time));
  }

  private async makeBooking(start: Date): Promise<void> {
    const venue = this.place();
    const people = this.people();
    // If the check fails, booking stops here. The way back carries the searched parameter, with
    // which ngOnInit repeats the search and selects the time again.
    if (!this.signInFirst.check(undefined, wayBackToForm(venue, { people, start }, { searched: 'true' }))) return;
    // Both exist here: a slot can only come from a search that has an answer, and nothing has been
    // awaited since.
    const tables = this.search()!.answer!.tablesAvailable;
    const next = nextTry(this.wanted(), { people, day: this.day(), time: this.format(start, 'HH:mm')! });
    // Saved before sending, and forgotten only after a success, so the wish outlasts every other
    // result.
    this.wish.save(next.wish);
    const submission = { ...submissionOf(venue, start, next, 'h:mm a'), tableId: smallestTable(tables, start)?.id };
    const result = await this.sending.send(() => this.bookings.createBooking(venue, submission, tables));
    if (result?.code === 'SUCCESS') {
      this.booking.set(result.data);
      this.wish.forget();
    } else if (result?.code === 'TABLE_BOOKED') this.search.set(null);
    else if (result?.code === 'UNKNOWN') void this.sending.close();
    else if (result?.code === 'CHANGED') {
      // Waits until the form is closed before the next way of booking begins.
      await this.sending.close();
      void this.ways.bookAnew(venue, result.data);
    }
  }
}
