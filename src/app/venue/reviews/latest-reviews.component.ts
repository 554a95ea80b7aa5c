/*
 * Shows the rating, the number of reviews and a slider of the newest ones, all taken from the
 * parent record without loading anything. A tap on a review opens it in a modal, while the button
 * for all reviews only emits an event and leaves the rest to the parent component. The count falls
 * back to the number of reviews in the record if `reviewCount` is missing.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import type { Review } from 'app/api/models/review';
import { FeedbackService } from 'app/core/utils/feedback.service';
import type { VenueOrPromoter } from 'app/core/utils/helpers/venue-or-promoter';
import { SharedModule } from 'app/shared/shared.module';
import { ReviewSliderComponent } from './review-slider.component';

/** The average rating and the latest reviews of a venue or a promoter. */
@Component({
  selector: 'latest-reviews',
  imports: [SharedModule, ReviewSliderComponent],
  template: `
    @let count = parent().reviewCount ?? reviews().length;
    <p>
      @if (parent().reviewRating; as rating) {
        <ion-icon name="star" aria-hidden="true" />
        <strong>{{ rating | number: '1.0-1' }}</strong>
      }
      ({{ (count === 1 ? 'REVIEW.countOne' : 'REVIEW.count') | translate: { count } }})
    </p>
    <review-slider class="picture-row" [reviews]="reviews()" [parent]="parent()" (onViewReview)="open($event)" />
    @if (reviews().length > 3) {
      <ion-button expand="block" fill="outline" (click)="seeAll.emit()">
        {{ 'REVIEW.seeAll' | translate: { count } }}
      </ion-button>
    }
  `,
  styles: `
    p {
      display: flex;
      align-items: center;
      gap: var(--zelk-space-1);
      margin: 0 var(--zelk-margin) var(--zelk-space-3);
    }

    ion-icon {
      color: var(--ion-color-warning);
    }

    ion-button {
      margin: var(--zelk-space-4) var(--zelk-margin) 0;
    }
  `,
})
export class LatestReviews {
  private readonly feedback = inject(FeedbackService);

  readonly parent = input.required<VenueOrPromoter>();

  /**
   * Emitted by a button that appears from four reviews in the record on, whatever `reviewCount`
   * says.
   */
  readonly seeAll = output();

  /**
   * Newest first. Reviews without a date count as 0 and go last: dates 5, null, 9 become 9, 5,
   * null. `toSorted` returns a copy, so the record's own list keeps its order.
   */
  protected readonly reviews = computed(() =>
    (this.parent().reviews?.items ?? []).toSorted((one, other) => (other.createdAt ?? 0) - (one.createdAt ?? 0)),
  );

  /**
   * Passes the parent along with the review, and does not wait for the modal.
   */
  protected open(review: Review): void {
    void this.feedback.openModal('review-modal', { review, parent: this.parent() }, 'large-overlay-full-modal');
  }
}
