/*
 * Lets the signed-in user write a review and finds the one written before. Writing asks for the
 * sign-in first and then opens the form. Saving builds the review, sends it, and ends with either
 * thanks or an apology; after a success, the review is also emitted, so that subscribers can show
 * it without another request. The id is built from the user and the parent, which makes the
 * earlier review available by a simple lookup.
 */
import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { createReviewMutation, getReviewQuery } from 'app/api/documents/reviews';
import { ItemType } from 'app/api/enums/app-enums';
import { ErrorType, isFailure } from 'app/api/error-type';
import type { Review, ReviewScores } from 'app/api/models/review';
import { signedInUser } from 'app/auth/signed-in-user';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { translate } from 'app/core/language/texts';
import { ErrorHandlerService } from 'app/core/logging/error-handler.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { type VenueOrPromoter, isPromoter } from 'app/core/utils/helpers/venue-or-promoter';
import { UsageService } from 'app/core/utils/usage.service';
import { wayBackTo } from 'app/shared/page/way-back';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import { type Observable, Subject, from } from 'rxjs';
import { getReviewId, newReview } from './new-review';

/** The signed-in user's own reviews. */
@Injectable({ providedIn: 'root' })
export class ReviewService extends ApiService {
  private readonly analytics = inject(AnalyticsService);
  private readonly errors = inject(ErrorHandlerService);
  private readonly signInFirst = inject(SignInFirstService);
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private readonly usage = inject(UsageService);

  private readonly saved = new Subject<Review>();

  /** Emits each review that the user has just saved. */
  readonly written$ = this.saved.asObservable();

  /** Opens the review form, or the review that the user wrote before. Resolves to whether a new one was saved. */
  async write(parent: VenueOrPromoter): Promise<boolean> {
    // If the user doesn't sign in, the form stays closed and the result is false.
    if (!(await this.signInFirst.ask(undefined, wayBackTo(parent, 'review')))) return false;
    return !!(await this.feedback.openModal('add-review', { parent }, 'large-overlay-full-modal'));
  }

  /** Emits whether the review was saved. */
  createReview(parent: VenueOrPromoter, review: string, scores: ReviewScores): Observable<boolean> {
    // The promise is already running when it is wrapped. The review is sent as soon as the method
    // is called, even without a subscriber, and a second subscriber doesn't send it again.
    return from(this.save(parent, review, scores));
  }

  async checkIfUserHasReviewed(id: string, type: ItemType): Promise<Review | null | ErrorType> {
    // Waits for the user's record instead of reading the store at once, because the record may
    // still be loading right after the sign-in. If there is no user, the answer is an error and
    // not null, so it can't be taken for a missing review.
    const user = await signedInUser(this.store);
    if (!user) return ErrorType.ERROR;
    const reviewId = getReviewId(user.id!, id, type === ItemType.PUBLISHER);
    return this.ask(getReviewQuery, { id: reviewId }, 'user');
  }

  private async save(parent: VenueOrPromoter, review: string, scores: ReviewScores): Promise<boolean> {
    const userId = this.userId();
    // Without a user id there is no input, so nothing is sent and the failure is reported below.
    const input = userId && newReview(userId, parent, review, scores);
    const answer = input ? await this.createOnce(createReviewMutation, input) : ErrorType.ERROR;
    // If the text in the response isn't the one just sent, the backend has kept an older review, which the user wrote
    // on another device. The new review wasn't saved.
    if (!input || isFailure(answer) || answer.review !== review) {
      this.apologise(isFailure(answer) ? answer : ErrorType.ERROR);
      return false;
    }
    this.thank(parent);
    const { firstName, profilePicture } = this.store.getObject('currentUser')!;
    // The input holds only the user's id, so the name and the picture are added from the store for
    // those who show the new review right away.
    this.saved.next({ ...input, user: { firstName, profilePicture } });
    return true;
  }

  private userId(): string | undefined {
    return this.store.getObject('currentUser')?.id;
  }

  private thank(parent: VenueOrPromoter): void {
    this.analytics.trackEvent('Review Created');
    if (isPromoter(parent)) {
      this.usage.addCount(parent.id!, parent.id!, 'PUBLISHER', 'reviews', 'promoter', 1);
    } else {
      // An empty id is skipped like a missing one. A venue with neither a publisher id nor a
      // publisher's record is counted under 'na'.
      const publisherId = parent.publisherId || parent.publisher?.id || 'na';
      this.usage.addVenueCount({ ...parent, publisherId }, 'reviews');
    }
    void this.feedback.showToast(translate('TOAST.reviewMessage'), {
      duration: 3000,
      header: translate('TOAST.reviewHeader'),
    });
  }

  private apologise(failure: ErrorType): void {
    void this.errors.handleError(failure, translate('TOAST.ERRORS.addReview'), 'FEATURES SERVICE - Add review');
  }
}
