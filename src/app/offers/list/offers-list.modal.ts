import { Component, type OnInit, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { SpecialOffer } from 'app/api/models/offer';
import type { PagedList } from 'app/api/models/paged-list';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { NextPageComponent } from 'app/shared/lists/next-page.component';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';
import { EmptyStateComponent } from 'app/shared/states/empty-state.component';
import { SkeletonListComponent } from 'app/shared/states/skeleton-list.component';
import { OffersService } from '../offers.service';
import { TierChipComponent } from './tier-chip.component';

/** The offers of a venue or the rewards of a loyalty card, page by page. Answers with the one that the user picks. */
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

  /** Without these, the venue's offers are read. */
  readonly offers = input<PagedList<SpecialOffer>>();
  /** The venue whose further offers are read. */
  readonly entityId = input<string>();
  readonly type = input('OFFER');

  protected readonly page = linkedSignal(() => this.offers());
  protected readonly items = computed(() => this.page()?.items ?? []);
  protected readonly hasMore = computed(() => !!this.entityId() && !!this.page()?.nextToken);
  protected readonly failure = signal<ErrorType | null>(null);
  private isLoading = false;

  ngOnInit(): void {
    if (!this.page()) void this.loadMore();
  }

  protected async loadMore(): Promise<void> {
    const venueId = this.entityId();
    if (!venueId || this.isLoading) return;
    this.isLoading = true;
    this.failure.set(null);
    const next = await this.service.getEntitySpecialOffers(venueId, this.type(), this.page()?.nextToken);
    if (isFailure(next)) this.failure.set(next);
    else this.page.set({ items: [...this.items(), ...next.items], nextToken: next.nextToken });
    this.isLoading = false;
  }
}
