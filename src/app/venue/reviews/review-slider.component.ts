/*
 * Takes short reviews and the venue or promoter they belong to, and declares an output through
 * which a chosen review reaches the parent component. Both inputs are optional and may be null.
 */
import { Component, input, output } from '@angular/core';
import type { Review } from 'app/api/models/review';
import type { VenueOrPromoter } from 'app/core/utils/helpers/venue-or-promoter';
import { SharedModule } from 'app/shared/shared.module';

/** A row of short reviews. */
@Component({
  selector: 'review-slider',
  imports: [SharedModule],
  templateUrl: './review-slider.component.html',
  styleUrl: './review-slider.component.scss',
  host: { class: 'picture-row' },
})
export class ReviewSliderComponent {
  readonly reviews = input<Review[] | null>();
  readonly parent = input<VenueOrPromoter | null>();

  readonly onViewReview = output<Review>();
}
