import { Component, computed, input } from '@angular/core';
import type { EditorialReview } from 'app/api/models/entity';
import { SharedModule } from 'app/shared/shared.module';
import { candies } from './candies';

/** The member of the app's staff who reviewed a venue, and the score in candies. */
@Component({
  selector: 'zelk-verified-review',
  imports: [SharedModule],
  templateUrl: './verified-review.component.html',
  styleUrl: './verified-review.component.scss',
})
export class ZelkVerifiedReviewComponent {
  readonly review = input<EditorialReview | null>();

  protected readonly candies = computed(() => candies(this.review()?.score));
}
