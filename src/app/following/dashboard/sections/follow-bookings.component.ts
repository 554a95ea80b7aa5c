/*
 * Shows the part of the user's stored bookings that belongs to one venue, and renders nothing if
 * there are none. The rows are derived from the `userBookings` list in the store, so they change
 * whenever that list does. An answered booking triggers a reload of the bookings. A tap on a row
 * opens the booking's summary, and the section's button leads to the page with all bookings.
 */
import { Component, computed, inject, input } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { Bookings } from 'app/api/models/booking';
import { UserService } from 'app/auth/user.service';
import { bookedDate } from 'app/bookings/booked-times';
import { bookingState } from 'app/bookings/my-bookings/booking-states';
import { PeoplePipe } from 'app/bookings/people.pipe';
import { listenTo } from 'app/core/event-bus.service';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { ZelkSectionComponent } from 'app/shared/page/zelk-section.component';
import { SharedModule } from 'app/shared/shared.module';

/** Lists the user's bookings at a venue. */
@Component({
  selector: 'follow-bookings',
  imports: [SharedModule, PeoplePipe, ZelkSectionComponent],
  template: `
    @if (bookings().length) {
      <zelk-section [title]="'SUBSCRIPTIONS.bookings' | translate" seeAllBtn (onSeeAll)="openAll()">
        <ng-template>
          @for (booking of bookings(); track booking.id) {
            @let state = stateOf(booking);
            <ion-item button [detail]="false" lines="none" (click)="open(booking)">
              <ion-icon slot="start" [name]="state?.icon" [color]="state?.color" aria-hidden="true" />
              <ion-label class="ion-text-wrap">
                <h3>{{ dateOf(booking) }} - {{ booking.people | people | titleCase }}</h3>
                @if (state) {
                  <p>{{ state.explanation | translate }}</p>
                }
              </ion-label>
            </ion-item>
          }
        </ng-template>
      </zelk-section>
    }
  `,
  styleUrl: './section-row.scss',
})
export class FollowBookings {
  private readonly feedback = inject(FeedbackService);
  private readonly navigation = inject(NavController);

  readonly venueId = input.required<string>();

  private readonly all = slot(inject(StoreService).list$('userBookings'));

  /**
   * Empty until the store has a list, which also hides the section's title. With bookings at
   * venues 3, 8 and 3 and a `venueId` of 3, the first and the last one remain, in the order of the
   * store.
   */
  protected readonly bookings = computed(
    () => this.all()?.items.filter(({ entityId }) => entityId === this.venueId()) ?? [],
  );
  /**
   * A template can call only members of its component, so the imported function is made available
   * as a field.
   */
  protected readonly stateOf = bookingState;
  protected readonly dateOf = (booking: Bookings) => bookedDate(booking, 'D MMM YYYY, h:mm a');

  /**
   * `inject` works only while the component is being created, so the service is fetched here and
   * not inside the callback. The callback ignores the result of the reload, since the rows are
   * read from the store.
   */
  constructor() {
    const users = inject(UserService);
    listenTo('booking:answered', () => void users.getUserBookings());
  }

  protected open(booking: Bookings): void {
    void this.feedback.openModal('booking-summary', { booking });
  }

  protected openAll(): void {
    void this.navigation.navigateForward('/tabs/tabs/account/bookings');
  }
}
