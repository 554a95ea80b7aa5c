/*
 * Lists the aspects of a review, each with a translated label and a row of stars, to read or to
 * enter scores. A row reports a press through its event, and this component merges it into one
 * scores object, which the two-way model passes on to the parent.
 */
import { Component, input, model } from '@angular/core';
import type { ReviewScores } from 'app/api/models/review';
import { SharedModule } from 'app/shared/shared.module';
import { RatingStarsComponent } from './rating-stars.component';

/**
 * The rows appear in this order.
 */
export const aspects = ['food', 'service', 'vibe', 'value', 'overall'] as const;

/** The five scores of a review, each with a row of stars. */
@Component({
  selector: 'review-scores',
  imports: [SharedModule, RatingStarsComponent],
  template: `
    @for (aspect of aspects; track aspect) {
      <div>
        @let label = (aspect === 'food' && forDrinks() ? 'MODALS.REVIEW.drinks' : labels[aspect]) | translate;
        <!-- Hidden from screen readers, since the label of the stars contains the same text. -->
        <strong aria-hidden="true">{{ label }}</strong>
        <rating-stars
          [label]="label"
          [readonly]="readonly()"
          [rating]="scores()?.[aspect]"
          (onScored)="give(aspect, $event)"
        />
      </div>
    }
  `,
  styles: `
    div {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
    }

    /* All labels have the same width. On a small phone, the stars then wrap in every row, not just in some. */
    strong {
      flex: 1 0 6rem;
    }
  `,
})
export class ReviewScoresComponent {
  readonly scores = model<ReviewScores | null>();
  readonly readonly = input(true);
  /** Whether to rate drinks instead of food. */
  readonly forDrinks = input(false);

  /**
   * The template only reaches members of the class, so the constant is repeated here.
   */
  protected readonly aspects = aspects;
  protected readonly labels = {
    food: 'MODALS.REVIEW.food',
    service: 'MODALS.REVIEW.service',
    vibe: 'MODALS.REVIEW.vibe',
    value: 'MODALS.REVIEW.value',
    overall: 'MODALS.REVIEW.overall',
  };

  protected give(aspect: keyof ReviewScores, stars: number): void {
    // Makes a new object, because changing the old one in place wouldn't notify the readers of the
    // signal. Spreading null or undefined adds nothing, so the first score works too: null and 4
    // stars for food give an object with just food: 4.
    this.scores.update((scores) => ({ ...scores, [aspect]: stars }));
  }
}
