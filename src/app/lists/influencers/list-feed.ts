import { Injectable, computed, effect, inject, untracked } from '@angular/core';
import { slot } from 'app/core/store/slot';
import type { DisplayedList } from 'app/core/utils/helpers/lists';
import { CardList } from 'app/shared/cards/card-list';
import { InfluencerFeedService } from './influencer-feed.service';

const everywhere = {};

/** The public lists that the feed's page shows. */
@Injectable()
export class ListFeed extends CardList<DisplayedList> {
  private readonly feed = inject(InfluencerFeedService);

  private readonly chosenCity = slot(this.store.object$('city'));
  /**
   * An empty object instead of a city, since the feed shows lists from everywhere. Null if neither the user's position
   * nor a city is known: the page then asks the user to choose a city.
   */
  readonly city = computed(() => (this.isNowhere() && !this.chosenCity() ? null : everywhere));
  readonly page = this.feed.lists;
  readonly items = computed(() => this.page()?.items ?? []);
  readonly hasMore = computed(() => !!this.page()?.nextToken);

  constructor() {
    super();
    effect(() => {
      if (this.city() && !this.page()) untracked(() => this.findAnew());
    });
  }

  protected override load(nextToken?: string | null) {
    return this.feed.searchLists(nextToken);
  }
}
