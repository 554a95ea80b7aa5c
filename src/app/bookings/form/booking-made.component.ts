import { Component, computed, inject, input } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { RecordStatus } from 'app/api/enums/app-enums';
import type { Bookings } from 'app/api/models/booking';
import type { Entity } from 'app/api/models/entity';
import { UserService } from 'app/auth/user.service';
import { isNative } from 'app/core/device/platform';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { injectReading } from 'app/shared/lists/reading';
import { pictureAddress } from 'app/shared/media/media-address';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';
import { bookedDate, bookedTimes } from '../booked-times';
import { segmentOf } from '../my-bookings/booking-rows';
import { bookingState } from '../my-bookings/booking-states';
import { injectLatest } from '../my-bookings/latest-booking';
import { BookingStatus } from '../my-bookings/summary/booking-status.component';
import { PeoplePipe } from '../people.pipe';
import { hasTable } from '../tables/unsettled-table';

/** Shows the new booking, and the venue's answer as soon as the app knows it. */
@Component({
  selector: 'booking-made',
  imports: [SharedModule, BookingStatus, ModalHeader, PeoplePipe],
  templateUrl: './booking-made.component.html',
  styleUrl: './booking-made.component.scss',
})
export class BookingMade {
  private readonly feedback = inject(FeedbackService);
  private readonly navigation = inject(NavController);

  readonly booking = input.required<Bookings>();
  readonly venue = input.required<Entity>();

  protected readonly current = injectLatest(this.booking).latest;
  protected readonly isConfirmed = computed(() => this.current().status === RecordStatus.ACTIVE);
  protected readonly isOff = computed(() => bookingState(this.current())?.isOff);
  protected readonly state = computed(() =>
    this.isConfirmed() ? 'BOOKING.confirmBookingTitle' : 'BOOKING.enquireTitle',
  );
  protected readonly title = computed(() => {
    if (this.isOff()) return 'BOOKING.bookingSummaryTitle';
    return hasTable(this.booking()) ? this.state() : 'BOOKING.mainTitle';
  });
  protected readonly names = computed(() => ({ venue: this.venue().nickname || this.venue().title }));
  protected readonly date = computed(() => bookedDate(this.current(), 'dddd Do MMMM'));
  protected readonly times = computed(() => bookedTimes(this.current()));
  protected readonly picture = computed(() => {
    const { logo, images } = this.venue();
    return pictureAddress(logo, 'logo', 200) ?? pictureAddress(images?.[0], 'entities', 400) ?? 'assets/logo/icon.png';
  });

  constructor() {
    // On phones, `RemindersService` reloads the bookings when the venue answers and when the user returns to the app.
    const users = inject(UserService);
    if (!isNative) injectReading(() => users.getUserBookings());
  }

  /** Opens the list of the user's bookings, on the tab that contains this booking. */
  protected async goToBooking(): Promise<void> {
    // Ignore the second tap of a double tap: the first one is already closing the modal.
    if (!(await this.feedback.closeModal())) return;
    await this.navigation.navigateForward(['tabs/tabs/account/bookings', segmentOf(this.current())]);
  }
}
