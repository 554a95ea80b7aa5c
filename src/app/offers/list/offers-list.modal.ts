import { Component, type OnInit, computed, inject, input } from '@angular/core';
import type { SpecialOffer } from 'app/api/models/offer';
import type { PagedList } from 'app/api/models/paged-list';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { NextPageComponent } from 'app/shared/lists/next-page.component';
import { pagesOf } from 'app/shared/lists/pages-of';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';
import { EmptyStateComponent } from 'app/shared/states/empty-state.component';
import { SkeletonListComponent } from 'app/shared/states/skeleton-list.component';
import { OffersService } from '../offers.service';
import { TierChipComponent } from './tier-chip.component';

/**
 * Lists the offers of a venue or the rewards of a loyalty card, page by page. The result is the offer that the user
 * picks.
 */
@Component({
  selector: 'offers-list-modal',
  imports: [
    SharedModule,
    EmptyStateComponent,
    ModalHeader,
    NextPageComponent,
    SkeletonListComponent,
    TierChipComponent,
  ],
  templateUrl: './offers-list.modal.html',
  styleUrls: ['../../shared/lists/row.scss', './offers-list.modal.scss'],
})
export class OffersListModalComponent implements OnInit {
  declare readonly answer: SpecialOffer;

  private readonly service = inject(OffersService);
  protected readonly feedback = inject(FeedbackService);

  /** The first page of offers. If missing, the venue's offers are loaded. */
  readonly offers = input<PagedList<SpecialOffer>>();
  /** The id of the venue whose offers are loaded. If missing, the modal shows only the `offers` input. */
  readonly entityId = input<string>();
  readonly type = input('OFFER');

  protected readonly pages = pagesOf((nextToken) =>
    this.service.getEntitySpecialOffers(this.entityId()!, this.type(), nextToken),
  );
  protected readonly items = computed(() => this.pages.list()?.items ?? []);
  protected readonly hasMore = computed(() => !!this.entityId() && !!this.pages.list()?.nextToken);

  ngOnInit(): void {
    const offers = this.offers();
    if (offers) this.pages.list.set(offers);
    else if (this.entityId()) void this.pages.first();
  }

  protected loadMore(): void {
    void this.pages.next();
  }
}
