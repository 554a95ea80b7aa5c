/*
 * Loads the reviews of a venue or promoter page by page, with the query that fits the type, and
 * prepares them for display. Deleted and inactive reviews are left out, and a review without a
 * user gets a placeholder name. A failure from the request is handed to the caller as the return
 * value.
 */
import { Injectable } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { publisherReviewsQuery, venueReviewsQuery } from 'app/api/documents/reviews';
import { ItemType, RecordStatus } from 'app/api/enums/app-enums';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { PagedList } from 'app/api/models/paged-list';
import type { Review } from 'app/api/models/review';
import { translate } from 'app/core/language/texts';
import type { VenueOrPromoter } from 'app/core/utils/helpers/venue-or-promoter';

const pageSize = 15;
const hidden: unknown[] = [RecordStatus.DELETED, RecordStatus.INACTIVE];

interface ReviewPage extends PagedList<Review> {
  /** The reviewed venue or promoter; null if it doesn't exist. */
  parent: VenueOrPromoter | null;
}

/** The reviews of one venue or promoter, newest first. */
@Injectable({ providedIn: 'root' })
export class ReviewListService extends ApiService {
  async fetchReviews(id: string, type: ItemType, token?: string | null): Promise<ReviewPage | ErrorType> {
    const query = type === ItemType.ENTITY ? venueReviewsQuery : publisherReviewsQuery;
    const variables = { id, limit: pageSize, nextToken: token };
    const parent = await this.ask<VenueOrPromoter | null>(query, variables, 'guest');
    if (isFailure(parent)) return parent;
    const { items, nextToken } = parent?.reviews ?? { items: [], nextToken: null };
    const shown = items.filter(({ status }) => !hidden.includes(status)).map(withName);
    // The length before filtering decides. 15 loaded reviews of which 2 are hidden still lead to
    // another page, whereas counting the 13 shown would end the list too early.
    return { parent, items: shown, nextToken: items.length < pageSize ? null : nextToken };
  }
}

/**
 * The name is a getter, so it is translated each time it is read and not just once when the module
 * loads.
 */
const nobody = {
  get firstName() {
    return translate('REVIEW.anonymous');
  },
};
const withName = (review: Review): Review => ({ ...review, user: review.user ?? nobody });
