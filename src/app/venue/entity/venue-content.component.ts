/*
 * Takes one venue from its parent and derives from it the events, offers and colours that the
 * sections need. Data flows one way: a new venue object makes the derived values recompute when
 * they are next read. The user's actions go through two shared services instead of back to the
 * parent.
 */
import { Component, computed, inject, input } from '@angular/core';
import type { Entity } from 'app/api/models/entity';
import { OffersSliderComponent } from 'app/offers/list/offers-slider.component';
import { OfferActionsService } from 'app/offers/offer-actions.service';
import { upcoming } from 'app/shared/event-dates/upcoming';
import { FeaturesListComponent } from 'app/shared/features/features-list.component';
import { CheckListComponent } from 'app/shared/lists/check-list.component';
import { ImageGridComponent } from 'app/shared/media/image-grid.component';
import { VideoEmbedComponent } from 'app/shared/media/video-embed.component';
import { ReadMoreComponent } from 'app/shared/page/read-more.component';
import { ZelkSectionComponent } from 'app/shared/page/zelk-section.component';
import { SharedModule } from 'app/shared/shared.module';
import { venueTheme } from 'app/shared/venue-theme';
import { NearbyVenues } from '../nearby/nearby-venues.component';
import { EventSliderComponent } from '../programme/event-slider.component';
import { RepeatEventSliderComponent } from '../programme/repeat-event-slider.component';
import { LatestReviews } from '../reviews/latest-reviews.component';
import { ZelkVerifiedReviewComponent } from '../verified-review/verified-review.component';
import { VenueActionsService } from './venue-actions.service';
import { VenueDetails } from './venue-details.component';
import { offersOf } from './venue-offers';

/** Everything below the venue's name, in sections. */
@Component({
  selector: 'venue-content',
  imports: [
    SharedModule,
    CheckListComponent,
    EventSliderComponent,
    FeaturesListComponent,
    ImageGridComponent,
    LatestReviews,
    NearbyVenues,
    OffersSliderComponent,
    ReadMoreComponent,
    RepeatEventSliderComponent,
    VenueDetails,
    VideoEmbedComponent,
    ZelkSectionComponent,
    ZelkVerifiedReviewComponent,
  ],
  templateUrl: './venue-content.component.html',
  styleUrl: './venue-content.component.scss',
})
export class VenueContent {
  /**
   * Protected, not private, because an Angular template can't reach private members.
   */
  protected readonly actions = inject(VenueActionsService);
  protected readonly offerActions = inject(OfferActionsService);

  /**
   * Reading a required input before the parent has set it throws, so don't read it in the
   * constructor. Signals compare objects by identity: to refresh the sections, pass a new venue
   * object instead of changing a field of the current one.
   */
  readonly venue = input.required<Entity>();

  /**
   * A venue without `events` hands undefined to `upcoming`, which therefore has to accept it.
   */
  protected readonly events = computed(() => upcoming(this.venue().events?.items));
  protected readonly offers = computed(() => offersOf(this.venue()));
  /**
   * `VenueActionsService` calls the same function for its taxi, directions and contact modals, so
   * both sides take their colours from one place.
   */
  protected readonly colourTheme = computed(() => venueTheme(this.venue()));
}
