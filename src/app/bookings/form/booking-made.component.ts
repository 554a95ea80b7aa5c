import { Component, computed, inject, input } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { RecordStatus } from 'app/api/enums/app-enums';
import type { Bookings } from 'app/api/models/booking';
import type { Entity } from 'app/api/models/entity';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { pictureAddress } from 'app/shared/media/media-address';
import { SharedModule } from 'app/shared/shared.module';
import { bookedDate, bookedTimes } from '../booked-times';
import { PeoplePipe } from '../people.pipe';

/** Shows the new booking, and whether it is confirmed or waits for the venue. */
@Component({
  selector: 'booking-made',
  imports: [SharedModule, PeoplePipe],
  templateUrl: './booking-made.component.html',
  styleUrl: './booking-made.component.scss',
})
export class BookingMade {
  private readonly feedback = inject(FeedbackService);
  private readonly navigation = inject(NavController);

  readonly booking = input.required<Bookings>();
  readonly venue = input.required<Entity>();

  protected readonly isConfirmed = computed(() => this.booking().status === RecordStatus.ACTIVE);
  protected readonly names = computed(() => ({ venue: this.venue().nickname || this.venue().title }));
  protected readonly date = computed(() => bookedDate(this.booking(), 'dddd Do MMMM'));
  protected readonly times = computed(() => bookedTimes(this.booking()));
  protected readonly picture = computed(() => {
    const { logo, images } = this.venue();
    return pictureAddress(logo, 'logo', 200) ?? pictureAddress(images?.[0], 'entities', 400) ?? 'assets/logo/icon.png';
  });

  /** Opens the list of the user's bookings, with this booking's status selected. */
  protected async goToBooking(): Promise<void> {
    // Ignore the second tap of a double tap: the first one is already closing the modal.
    if (!(await this.feedback.closeModal())) return;
    await this.navigation.navigateForward(['tabs/tabs/account/bookings', this.booking().status]);
  }
}
