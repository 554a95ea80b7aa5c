import { type Signal, afterRenderEffect, computed, inject, signal } from '@angular/core';
import { ErrorType, isFailure } from 'app/api/error-type';
import type { PagedList } from 'app/api/models/paged-list';
import { firstContentShown } from 'app/core/first-content';
import { injectRetry } from 'app/core/network/retry';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';

/**
 * What a tab has found so far. Only the newest search counts; what has failed can be asked
 * for again, and is by itself once there is a connection.
 */
export abstract class CardList<T> {
  protected readonly store = inject(StoreService);

  /** Where to look; nothing is searched for before it is known. */
  abstract readonly city: Signal<object | null>;
  /** Nothing while the first page is on its way. */
  abstract readonly page: Signal<PagedList<T> | null>;
  abstract readonly items: Signal<T[]>;
  abstract readonly hasMore: Signal<boolean>;
  /** The number of the first row in sight. */
  readonly firstRow = signal(0);
  /** Another object for each list that is shown from its first row. */
  readonly beginning = signal({});
  /** Why the first page or, below the items that are shown, the next one is missing. */
  readonly failure = signal<ErrorType | null>(null);

  private readonly isOffline = slot(this.store.key$('isOffline'));
  protected readonly isNowhere = slot(this.store.key$('geolocation-error'));
  private readonly cities = slot(this.store.list$('cities'));
  /** Why there is nothing to see. */
  readonly error = computed(() => {
    // What the user sees is still true without a connection.
    if (this.page() || this.items().length) return null;
    if (this.isOffline()) return ErrorType.NETWORK;
    if (!this.isNowhere() || this.city()) return this.failure();
    return this.cities() ? ErrorType.GEOLOCATION : ErrorType.NETWORK;
  });

  /** When the first page was asked for. */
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

  /** Puts a page into the store; answers with nothing when there is something else to be searched for. */
  protected abstract load(nextToken?: string | null): Promise<PagedList<T> | ErrorType | null | undefined>;

  /** Called when a page has arrived, and with null when it hasn't. */
  protected settle(_page: PagedList<T> | null, _isFirst: boolean): void {}

  tryAgain(): void {
    this.failure.set(null);
    if (!this.running) void this.find(this.page()?.nextToken);
  }

  /** To be called with the first row in sight; the next page comes before the last rows are reached. */
  reach(row: number): void {
    this.firstRow.set(row);
    if (row < this.items().length - 5 || this.running) return;
    // Items without a page are those of the last visit: the first page is still due, if it couldn't be had before.
    if (this.page() ? this.hasMore() : this.failure()) void this.find(this.page()?.nextToken);
  }

  protected findAnew(): void {
    if (this.page()) this.begin();
    this.failure.set(null);
    void this.find();
  }

  /** Called when the user returns to the app, with the list on view: some items may be out of date. */
  catchUp(): void {}

  /** Other items take the place of those on view, and are shown from the first one. */
  protected begin(): void {
    this.beginning.set({});
    this.firstRow.set(0);
  }

  /** An earlier failure stays on view until there is an answer, unless the user has asked for another try. */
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
    // A page may bring too little to scroll through.
    if (page?.items.length) this.reach(this.firstRow());
  }
}
