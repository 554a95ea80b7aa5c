import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { RecordStatus } from 'app/api/enums/app-enums';
import { orNull } from 'app/api/error-type';
import { ownBookings } from 'app/auth/collections/own-bookings';
import { ownTables } from 'app/auth/collections/own-tables';
import { showSavedList } from 'app/auth/collections/saved-list';
import { MyThings } from 'app/auth/my-things.component';
import { UserService } from 'app/auth/user.service';
import { listenTo } from 'app/core/event-bus.service';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { zonesKnown } from 'app/core/utils/helpers/zones';
import { ListSearch } from 'app/shared/lists/list-search.component';
import { injectReading } from 'app/shared/lists/reading';
import { injectRemovalOverlay } from 'app/shared/lists/removal-overlay';
import { LargeTitle } from 'app/shared/page/large-title.component';
import { injectTidyAddress } from 'app/shared/page/tab-address';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { whenOnView } from 'app/shared/page/when-on-view';
import { SharedModule } from 'app/shared/shared.module';
import { EmptyStateComponent } from 'app/shared/states/empty-state.component';
import { filter, switchMap } from 'rxjs';
import { BookingService } from '../booking.service';
import { CancellationService } from '../cancellation.service';
import type { BookingEntry } from './booking-entry';
import { BookingRowComponent } from './booking-row.component';
import { type BookingRow, bookingRows, rowsWith, segmentOf } from './booking-rows';

const mostWithoutSearch = 10;

/** Lists everything that the user has booked, at venues and events. */
@TrackViewEnter('MyBookingsPage')
@Component({
  selector: 'my-bookings',
  imports: [SharedModule, BookingRowComponent, EmptyStateComponent, LargeTitle, ListSearch, MyThings],
  templateUrl: './my-bookings.page.html',
  styleUrls: [
    '../../shared/lists/heading.scss',
    '../../shared/lists/removal.scss',
    '../../shared/page/large-title.scss',
  ],
})
export class MyBookingsPage {
  private readonly cancellation = inject(CancellationService);
  private readonly feedback = inject(FeedbackService);
  private readonly store = inject(StoreService);
  private readonly users = inject(UserService);
  private readonly writer = inject(BookingService);

  /** The status in the page's URL. At first, the page shows the bookings with this status. */
  readonly status = input<string>();

  protected readonly isSignedIn = slot(this.store.key$('authenticated'));
  private readonly bookings = slot(this.store.list$('userBookings'));
  private readonly tables = slot(this.store.list$('userTables'));

  protected readonly segment = linkedSignal(() => this.status() || RecordStatus.ACTIVE);
  protected readonly term = signal('');
  private readonly all = computed(() => bookingRows(this.bookings()?.items ?? [], this.tables()?.items ?? []));
  protected readonly rows = computed(() => rowsWith(this.segment(), this.all()));
  protected readonly canSearch = computed(() => this.rows().length > mostWithoutSearch);
  /** Bookings at venues and tables at events load separately. The first to arrive are shown at once. */
  protected readonly list = computed(() => {
    const [bookings, tables, items] = [this.bookings(), this.tables(), this.rows()];
    if (!items.length && !(bookings && tables)) return null;
    return {
      items,
      nextToken: bookings?.nextToken ?? null,
      error: bookings?.error ?? tables?.error,
      outOfDate: bookings?.outOfDate ?? tables?.outOfDate,
    };
  });

  private readonly read = injectReading(async () => {
    // Wait for the time zones. Otherwise, times would be compared in the phone's time zone, and tonight's bookings in a
    // distant city could count as over.
    await zonesKnown();
    await Promise.all([
      showSavedList(this.store, 'userBookings', ownBookings.listed!),
      showSavedList(this.store, 'userTables', ownTables.listed!),
    ]);
    await Promise.all([this.users.getUserBookings(), this.users.getUserTables()]);
  });
  private readonly removal = injectRemovalOverlay('COMMON.justAMoment');
  private isBookingOpen = false;

  constructor() {
    listenTo('booking:answered', () => void this.read(true));
    listenTo('event:changed', () => void this.read(true));
    this.openWanted();
  }

  protected ionViewWillEnter(): void {
    // After a new booking, select the status under which it is listed.
    if (this.store.getObject('counterStore')?.['bookings']?.count) {
      const [newest] = [...(this.bookings()?.items ?? [])].sort((one, other) => other.createdAt! - one.createdAt!);
      if (newest) this.segment.set(this.status() || segmentOf(newest));
    }
    this.store.capCounter('bookings', 0);
    void this.read();
  }

  /**
   * Loads the next page of bookings. If the first page of bookings or of table requests has failed, reloads both lists.
   */
  protected loadMore(): void {
    const nextToken = this.bookings()?.nextToken;
    void (nextToken && !this.tables()?.error ? this.users.getUserBookings(nextToken) : this.read());
  }

  /** Whether the booking was removed, not just hidden by the search or the selected status. */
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
    return this.removal(
      () => this.cancellation.deleteBooking(entry),
      () => this.cancellation.isWanted(entry),
    );
  }

  /** Opens the booking of a notification that the user has tapped. */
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
        // Remove the booking's id from the page's URL, so that each notification opens the booking only once.
        tidyAddress({ type: 'booking' });
        // If the user has opened another booking from the list meanwhile, leave that one open.
        if (!entry || this.isBookingOpen) return;
        this.segment.set(segmentOf(entry));
        void this.openBooking(entry);
      });
  }

  /**
   * The booking with this id; null if it can't be found. If the loaded part of the list doesn't contain the booking,
   * its record is loaded.
   */
  private async find(id: string): Promise<BookingEntry | null> {
    await this.read();
    const listed = this.all().find(({ entry }) => entry.id === id);
    return listed?.entry ?? orNull(await this.writer.getBooking(id));
  }
}
