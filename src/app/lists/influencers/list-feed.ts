import { Injectable, computed, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { isNotNull } from 'app/core/is-not-null';
import { slot } from 'app/core/store/slot';
import type { DisplayedList } from 'app/core/utils/helpers/lists';
import { CardList } from 'app/shared/cards/card-list';
import { combineLatest, filter, take } from 'rxjs';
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
    // A feed that was opened by its address does without a city; who couldn't be located is asked for one.
    combineLatest([
      this.store.key$('authenticated').pipe(filter(isNotNull)),
      this.store.key$('geolocation-error'),
      this.store.object$('city'),
    ])
      .pipe(
        filter(([, isNowhere, city]) => !isNowhere || !!city),
        take(1),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.page() ?? this.findAnew());
  }

  protected override load(nextToken?: string | null) {
    return this.feed.searchLists(nextToken);
  }
}
