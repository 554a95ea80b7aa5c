/*
 * Searches for venues while the user types, and shows the results page by page. `type` passes on
 * only text that differs from the latest, `search` waits for the first page, and `rows` derives
 * the visible rows from the pages that `found` holds. `term` tells which search is the latest: it
 * is set before the request, and a response to a different text is dropped. If nothing could be
 * loaded, the search is repeated later.
 */
import { Component, computed, inject, input, signal, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';
import type { Entity } from 'app/api/models/entity';
import { injectRetry } from 'app/core/network/retry';
import { venueRow } from 'app/search/search-page/result-rows';
import { type VenueSearch, VenueSearchService } from 'app/search/venue-search.service';
import { injectClose } from 'app/shared/close-modal';
import { NextPageComponent } from 'app/shared/lists/next-page.component';
import { pagesOf } from 'app/shared/lists/pages-of';
import { placeholderPicture } from 'app/shared/media/media-address';
import { SharedModule } from 'app/shared/shared.module';
import { EmptyStateComponent } from 'app/shared/states/empty-state.component';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { SkeletonListComponent } from 'app/shared/states/skeleton-list.component';

const venueSearch: VenueSearch = {
  fields: ['city', 'area', 'title', 'cuisines', 'dietryOptions', 'categories'],
  pageSize: 30,
};

/** Lets the user search for a venue to add to a list. The modal's result is the venue. */
@Component({
  selector: 'venue-search-modal',
  imports: [SharedModule, EmptyStateComponent, ErrorTypeComponent, NextPageComponent, SkeletonListComponent],
  templateUrl: './venue-search.modal.html',
  styleUrls: ['../../../shared/lists/row.scss', './venue-search.modal.scss'],
})
export class VenueSearchModalComponent {
  /**
   * Exists only as a type: `declare` creates no field at runtime.
   */
  declare readonly answer: Entity;

  private readonly venues = inject(VenueSearchService);
  protected readonly close = injectClose();

  /** The cities whose venues come first in the results. */
  readonly cities = input.required<string[]>();

  private readonly content = viewChild.required(IonContent);
  private readonly field = viewChild.required(IonSearchbar);

  /** The latest search text. */
  protected readonly term = signal('');
  protected readonly isSearching = signal(false);
  /** The latest results. They stay visible until the response to the next search arrives. */
  protected readonly found = signal<ReturnType<typeof this.find> | null>(null);
  /**
   * If a venue comes up more than once, the map keeps its first position: the ids 1, 2, 1 give the
   * rows 1 and 2.
   */
  protected readonly rows = computed(() => {
    const venues = this.found()?.list()?.items;
    return venues && [...new Map(venues.map((venue) => [venue.id, venue])).values()].map(venueRow);
  });
  protected readonly fallback = placeholderPicture();
  /**
   * An empty result is an array and so counts as loaded: only a search without any list is
   * repeated.
   */
  private readonly retryLater = injectRetry(() => !this.rows() && this.search(this.term()));

  ionViewDidEnter(): void {
    void this.field().setFocus();
  }

  protected type(text: string): void {
    if (text !== this.term()) void this.search(text);
  }

  protected async search(term: string): Promise<void> {
    this.term.set(term);
    this.isSearching.set(true);
    const found = this.find(term);
    await found.first();
    // The user has typed on meanwhile. Leave `isSearching` and the results alone: they belong to
    // the newer search now.
    if (term !== this.term()) return;
    this.isSearching.set(false);
    this.found.set(found);
    if (found.failure()) this.retryLater();
    void this.content().scrollToTop();
  }

  private find(term: string) {
    return pagesOf((nextToken) =>
      nextToken
        ? this.venues.findNext(venueSearch, nextToken)
        : this.venues.findFirst(venueSearch, term, this.cities()),
    );
  }
}
