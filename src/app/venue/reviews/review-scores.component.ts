import { Component, computed, input, model } from '@angular/core';
import type { ReviewScores } from 'app/api/models/review';
import { SharedModule } from 'app/shared/shared.module';
import { RatingStarsComponent } from './rating-stars.component';

/** The five scores of a review, a row of stars each. */
@Component({
  selector: 'review-scores',
  imports: [SharedModule, RatingStarsComponent],
  template: `
    @for (row of rows(); track row.score) {
      <div>
        <strong>{{ row.label | translate }}</strong>
        <rating-stars [readonly]="readonly()" [rating]="scores()?.[row.score]" (onScored)="give(row.score, $event)" />
      </div>
    }
  `,
})
export class ReviewScoresComponent {
  readonly scores = model<ReviewScores | null>();
  readonly readonly = input(true);
  /** A bar is rated for its drinks. */
  readonly forDrinks = input(false);

  protected readonly rows = computed(() => [
    { score: 'food' as const, label: `MODALS.REVIEW.${this.forDrinks() ? 'drinks' : 'food'}` },
    { score: 'service' as const, label: 'MODALS.REVIEW.service' },
    { score: 'vibe' as const, label: 'MODALS.REVIEW.vibe' },
    { score: 'value' as const, label: 'MODALS.REVIEW.value' },
    { score: 'overall' as const, label: 'Final Score' },
  ]);

  protected give(aspect: keyof ReviewScores, stars: number): void {
    this.scores.update((scores) => ({ ...scores, [aspect]: stars }));
  }
}
