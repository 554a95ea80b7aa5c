/*
 * Looks up the user's earlier review of a venue or promoter, fills the form from it or from an
 * unsent draft, and saves a review once every aspect has a score. Loading and saving report
 * failures through separate signals. The form holds inner signals for scores and text, so what the
 * user enters goes straight into the draft they came from.
 */
import { Component, DestroyRef, type OnInit, computed, inject, input, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { ItemType } from 'app/api/enums/app-enums';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { Review, ReviewScores } from 'app/api/models/review';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { type VenueOrPromoter, isPromoter } from 'app/core/utils/helpers/venue-or-promoter';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { injectUnsent } from 'app/shared/unsent';
import { firstValueFrom } from 'rxjs';
import { ReviewScoresComponent, aspects } from './review-scores.component';
import { ReviewService } from './review.service';

/** Shows the review form, or the review that the user wrote before. The result is true if a review was saved. */
@Component({
  selector: 'add-review',
  imports: [SharedModule, ErrorTypeComponent, FormsModule, ModalHeader, ReviewScoresComponent],
  templateUrl: './add-review.modal.html',
  styleUrl: './review-modals.scss',
})
export class AddReviewComponent implements OnInit {
  /**
   * Exists for the type checker only: `declare` creates no field at run time. The value itself is
   * passed to `closeModal`.
   */
  declare readonly answer: boolean;

  private readonly reviews = inject(ReviewService);
  private readonly feedback = inject(FeedbackService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly unsent = injectUnsent();

  readonly parent = input.required<VenueOrPromoter>();

  /** The review that the user wrote before. Null if there is none, undefined until it has loaded. */
  protected readonly written = signal<Review | null | undefined>(undefined);
  protected readonly readFailure = signal<ErrorType | null>(null);
  /**
   * `readWritten` replaces the whole object, while input changes the inner signals. The empty ones
   * here serve until loading is done.
   */
  protected readonly form = signal({ scores: signal<ReviewScores>({}), text: signal('') });
  protected readonly saving = signal(false);
  protected readonly failed = signal(false);

  /**
   * True unless the categories include "Restaurants", so also for a parent that has no categories.
   */
  protected readonly forDrinks = computed(() => {
    const parent = this.parent();
    return !('categories' in parent && parent.categories?.includes('Restaurants'));
  });

  ngOnInit(): void {
    void this.readWritten();
  }

  protected async readWritten(): Promise<void> {
    const parent = this.parent();
    const type = isPromoter(parent) ? ItemType.PUBLISHER : ItemType.ENTITY;
    // Clears the last failure first, so that the method can be called again for another try.
    this.readFailure.set(null);
    const written = await this.reviews.checkIfUserHasReviewed(parent.id!, type);
    if (isFailure(written)) {
      this.readFailure.set(written);
      return;
    }
    // An earlier review gets fresh signals, which keeps it out of the drafts. The draft keys
    // contain the parent's id, so each venue or promoter has its own draft.
    this.form.set(
      written
        ? { scores: signal(written.scores ?? {}), text: signal(written.review ?? '') }
        : { scores: this.unsent.of(`scores of ${parent.id}`, {}), text: this.unsent.of(`review of ${parent.id}`, '') },
    );
    this.written.set(written);
  }

  protected async save(): Promise<void> {
    if (this.saving()) return;
    const { scores, text } = this.form();
    // A missing score and a score of 0 both count as not given.
    if (!aspects.every((aspect) => scores()[aspect])) {
      void this.feedback.showToast(translate('MODALS.REVIEW.toast'), { duration: 2000 });
      return;
    }
    this.saving.set(true);
    const saved = await firstValueFrom(this.reviews.createReview(this.parent(), text(), scores()));
    this.failed.set(!saved);
    // After a failure the input stays and saving is possible again. After a success `saving` stays
    // true, which blocks a second save while the modal closes.
    if (!saved) return this.saving.set(false);
    // The user may have left the form during the request, and then it has no modal of its own left
    // to close.
    if (!this.destroyRef.destroyed) await this.feedback.closeModal(true);
    // Runs even if the form is gone, or the review just sent would remain as an unsent draft.
    scores.set({});
    text.set('');
  }
}
