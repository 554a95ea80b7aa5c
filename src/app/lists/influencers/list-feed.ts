import { Injectable, computed, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { slot } from 'app/core/store/slot';
import type { DisplayedList } from 'app/core/utils/helpers/lists';
import { cityForSearch } from 'app/location/city-for-search';
import { CardList } from 'app/shared/cards/card-list';
import { take } from 'rxjs';
import { InfluencerFeedService } from './influencer-feed.service';

/** The feed as its page shows it. */
@Injectable()
export class ListFeed extends CardList<DisplayedList> {
  private readonly feed = inject(InfluencerFeedService);

  readonly city = slot(this.store.object$('city'));
  readonly page = this.feed.lists;
  readonly items = computed(() => this.page()?.items ?? []);
  readonly hasMore = computed(() => !!this.page()?.nextToken);

  constructor() {
    super();
    // The order depends on the city.
    cityForSearch(this.store)
      .pipe(take(1), takeUntilDestroyed())
      .subscribe(() => this.page() ?? this.findAnew());
  }

  protected override load(nextToken?: string | null) {
    return this.feed.searchLists(nextToken);
  }
}
