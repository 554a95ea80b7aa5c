/*
 * Draws one review as a single button with the reviewer's picture, first name, overall score,
 * month and text. Pressing it emits the same review object, so the parent component decides what
 * happens next. A missing score is shown as 0, and a missing or empty text is replaced by a
 * translated note.
 */
import { Component, input, output } from '@angular/core';
import type { Review } from 'app/api/models/review';
import { SharedModule } from 'app/shared/shared.module';

/** A row of the reviews page. */
@Component({
  selector: 'review',
  imports: [SharedModule],
  template: `
    <button type="button" (click)="onViewReview.emit(review())">
      <span class="reviewer">
        @if (review().user?.profilePicture | freindProfilePic; as picture) {
          <img-fade [src]="picture" />
        }
        <span>
          <strong>{{ review().user?.firstName }}</strong> - {{ review().scores?.overall || 0 }}
          <ion-icon class="star" name="star" color="warning" [attr.aria-label]="'REVIEW.stars' | translate" />
          <small>{{ review().createdAt | dateText: 'MMMM YYYY' }}</small>
        </span>
      </span>
      {{ review().review || ('REVIEW.withoutText' | translate) }}
    </button>
  `,
  styleUrl: './review-item.component.scss',
})
export class ReviewItemComponent {
  readonly review = input.required<Review>();

  readonly onViewReview = output<Review>();
}
