import { type Signal, afterRenderEffect, computed, inject, signal } from '@angular/core';
import { ErrorType, isFailure } from 'app/api/error-type';
import type { PagedList } from 'app/api/models/paged-list';
import { firstContentShown } from 'app/core/first-content';
import { injectRetry } from 'app/core/network/retry';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';

/**
 * The search results of a tab, loaded page by page. Only the latest search counts. The user can retry a failed
 * request, and it is also retried automatically.
 */
export abstract class CardList<T> {
  protected readonly store = inject(StoreService);

  /** The area to search in, such as a city; null while it is unknown. The search starts once the area is known. */
  abstract readonly city: Signal<object | null>;
  /** The loaded pages as one list; null while the first page is loading. */
  abstract readonly page: Signal<PagedList<T> | null>;
  abstract readonly items: Signal<T[]>;
  abstract readonly hasMore: Signal<boolean>;
  /** Index of the first visible row. */
  readonly firstRow = signal(0);
  /** Changes to a new object whenever the list has to scroll back to its first row. */
  readonly beginning = signal({});
  /** The error of the latest request, whichever page it was for; null if the request didn't fail. */
  readonly failure = signal<ErrorType | null>(null);

  private readonly isOffline = slot(this.store.key$('isOffline'));
  protected readonly isNowhere = slot(this.store.key$('geolocation-error'));
  private readonly cities = slot(this.store.list$('cities'));
  /** The error to show in place of the list; null if there are items or no error. */
  readonly error = computed(() => {
    // Loaded items are still useful while offline, so show them instead of an error.
    if (this.page() || this.items().length) return null;
    if (this.isOffline()) return ErrorType.NETWORK;
    if (!this.isNowhere() || this.city()) return this.failure();
    return this.cities() ? ErrorType.GEOLOCATION : ErrorType.NETWORK;
  });

  /** When the first page of the current search was requested. */
  protected searchedAt?: Date;
  private running?: object;
  private readonly retryLater = injectRetry(() => {
    if (this.failure() && !this.running) void this.find(this.page()?.nextToken);
  });

  constructor() {
    afterRenderEffect(() => {
      if (this.items().length || this.page() || this.error()) firstContentShown();
    });
  }

  /** Loads a page into the store. Resolves to null or undefined if another search has begun meanwhile. */
  protected abstract load(nextToken?: string | null): Promise<PagedList<T> | ErrorType | null | undefined>;

  /** Called when the latest request has ended: with the page, or with null if the request failed. */
  protected settle(_page: PagedList<T> | null, _isFirst: boolean): void {}

  tryAgain(): void {
    this.failure.set(null);
    if (!this.running) void this.find(this.page()?.nextToken);
  }

  /**
   * Must be called with the index of the first visible row. Loads the next page before the user reaches the last
   * rows.
   */
  reach(row: number): void {
    this.firstRow.set(row);
    if (row < this.items().length - 5 || this.running) return;
    // If the first page of results failed to load, request it again. Until it has loaded, the list may show
    // items that the app already had.
    if (this.page() ? this.hasMore() : this.failure()) void this.find(this.page()?.nextToken);
  }

  protected findAnew(): void {
    if (this.page()) this.begin();
    this.failure.set(null);
    void this.find();
  }

  /** Called when the user returns to the app while the list is visible. Subclasses remove outdated items. */
  catchUp(): void {}

  /** Scrolls back to the first row. Called when new items replace the visible items. */
  protected begin(): void {
    this.beginning.set({});
    this.firstRow.set(0);
  }

  /**
   * Loads the first page or, with `nextToken`, the next one. The error of an earlier request stays visible until the
   * response arrives, unless the user has tapped to retry.
   */
  protected async find(nextToken?: string | null): Promise<void> {
    const running = (this.running = {});
    if (!nextToken) this.searchedAt = new Date();
    const answer = await this.load(nextToken);
    const page = isFailure(answer) ? null : (answer ?? null);
    if (this.running !== running) return;
    this.running = undefined;
    this.failure.set(page ? null : isFailure(answer) ? answer : ErrorType.ERROR);
    if (!page) this.retryLater();
    this.settle(page, !nextToken);
    // The page may have too few items to fill the screen, so the user can't scroll: load the next page then.
    if (page?.items.length) this.reach(this.firstRow());
  }
}
