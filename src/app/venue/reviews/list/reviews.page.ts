/*
 * Shows the paged reviews of the venue or promoter that the id and type inputs name. The first
 * page is requested on init. The loaded list also carries the reviewed parent, which decides
 * whether the user may write a review and which is passed on to the modals. After a new review is
 * saved, the list starts again from its first page.
 */
import { Component, type OnInit, computed, inject, input, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { ItemType } from 'app/api/enums/app-enums';
import type { Review } from 'app/api/models/review';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { NextPageComponent } from 'app/shared/lists/next-page.component';
import { pagesOf } from 'app/shared/lists/pages-of';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';
import { EmptyStateComponent } from 'app/shared/states/empty-state.component';
import { ReviewService } from '../review.service';
import { ReviewItemComponent } from './review-item.component';
import { ReviewListService } from './review-list.service';

/** All reviews of a venue or a promoter. */
@TrackViewEnter('ReviewsPage')
@Component({
  selector: 'reviews',
  imports: [SharedModule, EmptyStateComponent, NextPageComponent, ReviewItemComponent],
  templateUrl: './reviews.page.html',
  styleUrl: './reviews.page.scss',
})
export class ReviewsPage implements OnInit {
  private readonly reviewList = inject(ReviewListService);
  private readonly ownReviews = inject(ReviewService);
  private readonly feedback = inject(FeedbackService);

  private readonly content = viewChild.required(IonContent);

  readonly id = input.required<string>();
  readonly type = input.required<ItemType>();

  /** The page that the back button opens if there is no previous page. */
  protected readonly parentPage = computed(
    () => `/${this.type() === ItemType.ENTITY ? 'place' : 'promoter'}/${encodeURIComponent(this.id())}`,
  );

  /**
   * The inputs are read inside the callback, when a page is requested, because required inputs
   * have no value yet while the fields are initialised.
   */
  protected readonly reviews = pagesOf((nextToken) => this.reviewList.fetchReviews(this.id(), this.type(), nextToken));
  protected readonly parent = computed(() => this.reviews.list()?.parent);
  /**
   * False as long as no parent is loaded, and also if it doesn't exist or has its reviews
   * disabled.
   */
  protected readonly mayWrite = computed(() => {
    const parent = this.parent();
    return !!parent && !parent.reviewsDisabled;
  });

  ngOnInit(): void {
    void this.reviews.first();
  }

  protected open(review: Review): void {
    void this.feedback.openModal('review-modal', { review, parent: this.parent() }, 'large-overlay-full-modal');
  }

  protected async write(): Promise<void> {
    // The parent must be loaded before this runs. If no review was saved, for example because the
    // user didn't sign in, the list and the scroll position stay as they are.
    if (!(await this.ownReviews.write(this.parent()!))) return;
    void this.reviews.first();
    void this.content().scrollToTop();
  }
}
