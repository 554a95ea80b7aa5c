/*
 * Prepares one review for reading in a modal. The names of the reviewer and of the replier are
 * derived from the inputs, so they follow when an input changes.
 */
import { Component, computed, input } from '@angular/core';
import type { Review } from 'app/api/models/review';
import { translate } from 'app/core/language/texts';
import { type VenueOrPromoter, nameOf } from 'app/core/utils/helpers/venue-or-promoter';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';
import { ReviewScoresComponent } from './review-scores.component';

/** Shows a complete review, with the reply of the venue or promoter. */
@Component({
  selector: 'review-modal',
  imports: [SharedModule, ModalHeader, ReviewScoresComponent],
  templateUrl: './review.modal.html',
  styleUrl: './review-modals.scss',
})
export class ReviewModalComponent {
  readonly review = input.required<Review>();
  readonly parent = input<VenueOrPromoter | null>();

  /**
   * The fallback serves a review without a user as well as a user without a first name. An empty
   * name is replaced too, which ?? would let through.
   */
  protected readonly reviewer = computed(() => this.review().user?.firstName || translate('REVIEW.someone'));
  protected readonly replier = computed(() => nameOf(this.parent()));
  protected readonly nobody = 'assets/icon/user-placeholder.png';
}
