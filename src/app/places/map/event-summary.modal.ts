/*
 * Shows a short summary of one venue over the map and leads on from there to its page, directions,
 * a ride or the user's lists. The venue comes in as an input, and the shortened pictures and
 * categories are derived from it, so they follow when another venue is passed. Opening the page or
 * the directions closes the summary, while the other two actions leave that to the services they
 * call.
 */
import { Component, computed, inject, input } from '@angular/core';
import type { Entity } from 'app/api/models/entity';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { AddToListButtonComponent } from 'app/lists/picker/add-to-list-button.component';
import { DirectionsService } from 'app/location/directions/directions.service';
import { TaxiService } from 'app/location/directions/taxi.service';
import { SlidesComponent } from 'app/shared/carousel/slides.component';
import { SwipeDirective } from 'app/shared/gestures/swipe.directive';
import { IsOpenPipe } from 'app/shared/hours/is-open.pipe';
import { injectOpenVenue } from 'app/shared/page/open-venue';
import { SharedModule } from 'app/shared/shared.module';

const shownPictures = 3;
const shownCategories = 3;

/** A summary of a venue, shown over the map. */
@Component({
  selector: 'event-summary',
  imports: [SharedModule, AddToListButtonComponent, IsOpenPipe, SlidesComponent, SwipeDirective],
  templateUrl: './event-summary.modal.html',
  styleUrl: './event-summary.modal.scss',
})
export class EventSummaryComponent {
  private readonly analytics = inject(AnalyticsService);
  private readonly directions = inject(DirectionsService);
  private readonly openVenue = injectOpenVenue();
  private readonly store = inject(StoreService);
  private readonly taxi = inject(TaxiService);
  protected readonly feedback = inject(FeedbackService);

  /**
   * The map opens this modal with the venue under the key `entity`, so the input's name has to
   * match that call.
   */
  readonly entity = input.required<Entity>();

  protected readonly isSignedIn = slot(this.store.key$('authenticated'));

  /**
   * Five images become the first three. A venue without images gives an empty array, so the
   * template needs no check for null.
   */
  protected readonly pictures = computed(() => this.entity().images?.slice(0, shownPictures) ?? []);
  protected readonly categories = computed(() => this.entity().categories?.slice(0, shownCategories).join(' / '));

  protected openPage(): void {
    void this.openVenue(this.entity());
    void this.feedback.closeModal();
    this.analytics.trackEvent('Venue Viewed', { label: 'from-map-modal' });
  }

  protected async findWay(): Promise<void> {
    // Wait for the summary to close, so that the directions aren't requested while it is still
    // closing.
    await this.feedback.closeModal();
    this.directions.openDirectionsModal(this.entity());
  }

  protected orderRide(): void {
    this.taxi.openModal(this.entity());
  }

  protected save(): void {
    void this.feedback.openModal('user-list-modal', { entity: this.entity() }, 'large-overlay-modal');
  }
}
