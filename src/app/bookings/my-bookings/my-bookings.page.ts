import { Component, computed, effect, inject, input, linkedSignal, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { RecordStatus } from 'app/api/enums/app-enums';
import { orNull } from 'app/api/error-type';
import { SessionService } from 'app/auth/session.service';
import { UserService } from 'app/auth/user.service';
import { listenTo } from 'app/core/event-bus.service';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { LocalPushService } from 'app/notifications/reminders/local-push.service';
import { injectTidyAddress } from 'app/shared/page/tab-address';
import { ListSearch } from 'app/shared/lists/list-search.component';
import { NextPageComponent } from 'app/shared/lists/next-page.component';
import { injectReading } from 'app/shared/lists/reading';
import { injectRemoval } from 'app/shared/lists/removal';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { whenOnView } from 'app/shared/page/when-on-view';
import { SharedModule } from 'app/shared/shared.module';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import { EmptyStateComponent } from 'app/shared/states/empty-state.component';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { SkeletonListComponent } from 'app/shared/states/skeleton-list.component';
import { filter, switchMap } from 'rxjs';
import { BookingWriterService } from '../booking-writer.service';
import { TableService } from '../table.service';
import { VenueBookingsService } from '../venue-bookings.service';
import { type BookingEntry, isTable } from './booking-entry';
import { BookingRowComponent } from './booking-row.component';
import { type BookingRow, bookingRows, rowsWith, segmentOf } from './booking-rows';

/** So many can be looked through without a search. */
const mostWithoutSearch = 10;

/** All that the user has booked, at venues and events. */
@TrackViewEnter('MyBookingsPage')
@Component({
  selector: 'my-bookings',
  imports: [
    SharedModule,
    BookingRowComponent,
    EmptyStateComponent,
    ErrorTypeComponent,
    ListSearch,
    NextPageComponent,
    SkeletonListComponent,
  ],
  templateUrl: './my-bookings.page.html',
  styleUrls: ['../../shared/lists/heading.scss', '../../shared/lists/removal.scss'],
})
export class MyBookingsPage {
  private readonly feedback = inject(FeedbackService);
  private readonly reminders = inject(LocalPushService);
  private readonly store = inject(StoreService);
  private readonly tableRequests = inject(TableService);
  private readonly users = inject(UserService);
  private readonly venueBookings = inject(VenueBookingsService);
  private readonly writer = inject(BookingWriterService);
  protected readonly session = inject(SessionService);
  protected readonly signInFirst = inject(SignInFirstService);

  /** Which entries the address asks for. */
  readonly status = input<string>();

  protected readonly isSignedIn = slot(this.store.key$('authenticated'));
  protected readonly bookings = slot(this.store.list$('userBookings'));
  private readonly tables = slot(this.store.list$('userTables'));

  protected readonly segment = linkedSignal(() => this.status() || RecordStatus.ACTIVE);
  protected readonly term = signal('');
  private readonly all = computed(() => bookingRows(this.bookings()?.items ?? [], this.tables()?.items ?? []));
  protected readonly rows = computed(() => rowsWith(this.segment(), this.all()));
  protected readonly canSearch = computed(() => this.rows().length > mostWithoutSearch);
  protected readonly isLoading = computed(() => !this.bookings() || !this.tables());
  protected readonly failure = computed(() => this.bookings()?.error ?? this.tables()?.error);

  private readonly read = injectReading(() => Promise.all([this.users.getUserBookings(), this.users.getUserTables()]));
  private readonly removal = injectRemoval('Just a moment...');
  private isBookingOpen = false;

  constructor() {
    effect(() => this.forgetReminders());
    listenTo('booking:answered', () => void this.read());
    this.openWanted();
  }

  protected ionViewWillEnter(): void {
    // Who has just booked comes to see that, wherever the list was left.
    if (this.store.getObject('counterStore')?.['bookings']?.count) {
      const [newest] = [...(this.bookings()?.items ?? [])].sort((one, other) => other.createdAt! - one.createdAt!);
      if (newest) this.segment.set(this.status() || segmentOf(newest));
    }
    this.store.capCounter('bookings', 0);
    void this.read();
  }

  /** The next page, unless it was a first one that failed. */
  protected loadMore(): void {
    const nextToken = this.bookings()?.nextToken;
    void (nextToken && !this.tables()?.error ? this.users.getUserBookings(nextToken) : this.read());
  }

  /** Unlike those that a search or the other segment hides. */
  protected isGone({ entry }: BookingRow): boolean {
    return !this.all().some((row) => row.entry.id === entry.id);
  }

  protected async openBooking(booking: BookingEntry): Promise<void> {
    if (this.isBookingOpen) return;
    this.isBookingOpen = true;
    await this.feedback.openModal('booking-summary', { booking });
    this.isBookingOpen = false;
  }

  protected remove(entry: BookingEntry): Promise<void> {
    return this.removal(() =>
      isTable(entry) ? this.tableRequests.removeTable(entry) : this.venueBookings.deleteBooking(entry),
    );
  }

  /** A notification leads to the booking that it is about. */
  private openWanted(): void {
    const tidyAddress = injectTidyAddress('type', 'id', 'title');
    inject(ActivatedRoute)
      .queryParams.pipe(
        filter(({ type, id }) => type === 'booking' && !!id),
        switchMap(({ id }) => this.find(id)),
        whenOnView(),
        takeUntilDestroyed(),
      )
      .subscribe((entry) => {
        // It opens once, and again for the next notification that asks for it.
        tidyAddress({ type: 'booking' });
        // The user may have opened one from the list meanwhile.
        if (!entry || this.isBookingOpen) return;
        this.segment.set(segmentOf(entry));
        void this.openBooking(entry);
      });
  }

  /** As it stands now. Those further down the list than it has been read are found by their id. */
  private async find(id: string): Promise<BookingEntry | null> {
    await this.read();
    const listed = this.all().find(({ entry }) => entry.id === id);
    return listed?.entry ?? orNull(await this.writer.getBooking(id));
  }

  /** Nobody needs to be reminded of a booking that was declined. */
  private forgetReminders(): void {
    for (const { id, status } of this.bookings()?.items ?? []) {
      if (status === RecordStatus.INACTIVE) void this.reminders.cancelNotification(id!);
    }
  }
}
