import { Injectable, signal } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { publisherReviewsQuery, venueReviewsQuery } from 'app/api/documents/reviews';
import { ItemType, RecordStatus } from 'app/api/enums/app-enums';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { Review } from 'app/api/models/review';
import type { VenueOrPromoter } from 'app/core/utils/helpers/venue-or-promoter';

const pageSize = 15;
const hidden: unknown[] = [RecordStatus.DELETED, RecordStatus.INACTIVE];

/** The reviews of one venue or promoter, newest first, as far as they have been read. */
@Injectable()
export class ReviewListService extends ApiService {
  readonly parent = signal<VenueOrPromoter | null>(null);
  /** Nothing until the first page is there. */
  readonly reviews = signal<Review[] | null>(null);
  readonly nextToken = signal<string | null>(null);
  readonly failure = signal<ErrorType | null>(null);

  /** The latest request: only its answer counts. */
  private request?: Promise<unknown>;

  /** Starts over, or adds the next page, once at a time; a first page that failed is still the next one. */
  async fetchReviews(id: string, type: ItemType, nextPage = false): Promise<void> {
    if (nextPage && this.request) return;
    if (!nextPage) this.nextToken.set(null);
    this.failure.set(null);
    const token = this.nextToken();
    const query = type === ItemType.ENTITY ? venueReviewsQuery : publisherReviewsQuery;
    const variables = { id, limit: pageSize, nextToken: token };
    const request = this.ask<VenueOrPromoter | null>(query, variables, 'guest');
    this.request = request;
    const parent = await request;
    if (request !== this.request) return;
    this.request = undefined;
    if (isFailure(parent)) {
      this.failure.set(parent);
      return;
    }
    const { items, nextToken } = parent?.reviews ?? { items: [], nextToken: null };
    const shown = items.filter(({ status }) => !hidden.includes(status)).map(withName);
    this.parent.set(parent);
    this.reviews.update((reviews) => (token && reviews ? [...reviews, ...shown] : shown));
    this.nextToken.set(items.length < pageSize ? null : nextToken);
  }
}

const withName = (review: Review): Review => ({ ...review, user: review.user ?? { firstName: 'Annonymous' } });
