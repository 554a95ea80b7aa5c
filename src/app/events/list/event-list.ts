import { DestroyRef, Injectable, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import type { PagedList } from 'app/api/models/paged-list';
import { listenTo } from 'app/core/event-bus.service';
import { translate } from 'app/core/language/texts';
import { NetworkService } from 'app/core/network/network.service';
import { injectRetry } from 'app/core/network/retry';
import { slot } from 'app/core/store/slot';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { dayOf } from 'app/core/utils/helpers/place-clock';
import { zonesKnown } from 'app/core/utils/helpers/zones';
import { cityForSearch } from 'app/location/city-for-search';
import type { ActiveCity } from 'app/location/city.model';
import { isSamePlace } from 'app/location/same-place';
import { CategoryType } from 'app/search/categories/category-type';
import { CardList } from 'app/shared/cards/card-list';
import { isGone, whenIs } from 'app/shared/event-dates/when-is';
import { emptyAddress, pointOf } from 'app/shared/page/tab-address';
import type { ListedEvent } from '../listed-event';
import { EventMainService, type EventSearchFilter } from './event-main.service';
import { type EventSearch, anyDate, filterOf, placeOfSearch, stillAhead, unfiltered } from './event-search';
import { type EventsTabParams, isNewSearch, searchByParams } from './events-tab-params';

/** The list of the events tab: the search, the city, and the events found so far. */
@Injectable()
export class EventList extends CardList<ListedEvent> {
  private readonly events = inject(EventMainService);
  private readonly feedback = inject(FeedbackService);
  private readonly network = inject(NetworkService);
  private readonly router = inject(Router);
  private readonly destroyRef = inject(DestroyRef);

  readonly search = signal<EventSearch>(unfiltered);
  readonly city = signal<ActiveCity | null>(null);
  readonly place = computed(() => placeOfSearch(this.search(), this.city()));
  readonly page = slot(this.store.list$('events'));
  readonly items = computed(() => this.page()?.items ?? []);
  readonly hasMore = computed(() => !!this.page()?.nextToken);
  /** Whether the events with a date failed to load, so that the list contains only repeating events. */
  readonly lacksDated = signal(false);

  private currentParams?: EventsTabParams;
  /** The filter of the first page, which the next pages use as well. */
  private filter: EventSearchFilter = {};
  private readonly completeLater = injectRetry(() => this.completeIfPossible());

  constructor() {
    super();
    listenTo('all:wanted', (type) => type === CategoryType.EVENT && this.change(() => unfiltered));
  }

  /**
   * Starts the search that the tab's query parameters describe. From the first call on, the list also searches again
   * whenever the active city changes.
   */
  handleQueryParams(params: EventsTabParams): void {
    if (!isNewSearch(params, this.currentParams)) return;
    const isFirst = !this.currentParams;
    // Forget the coordinates in the link that opened the tab. Otherwise, another link to the same place wouldn't start
    // a new search.
    this.currentParams = pointOf(params) ? { ...params, lat: undefined, lon: undefined } : params;
    this.searchFor((search) => searchByParams(search, params));
    if (isFirst) this.followCity();
  }

  /**
   * Changes the search, for example after the user has chosen a filter. Also forgets the parameters of the link that
   * opened the tab, so that the link works again if the user taps it once more.
   */
  change(change: (search: EventSearch) => EventSearch): void {
    this.currentParams = {};
    emptyAddress(this.router);
    this.searchFor(change);
  }

  protected override async load(nextToken?: string | null) {
    if (!nextToken) {
      const search = this.search();
      if (search.when !== 'All') await zonesKnown();
      // If a newer search has started meanwhile, stop this one.
      if (this.search() !== search) return undefined;
      this.filter = filterOf(search, this.city()!);
      this.lacksDated.set(false);
    }
    return this.events.searchEvents(this.filter, nextToken, this.firstRow);
  }

  protected override settle(page: PagedList<ListedEvent> | null, isFirst: boolean): void {
    if (!isFirst) return;
    this.lacksDated.set(!!page?.error);
    if (page?.error) this.completeLater(page.error);
  }

  /**
   * Loads the list again after the events with a date failed to load. Starts at the first page, because these events
   * come first. While offline, the list stays as it is.
   */
  async completeList(): Promise<void> {
    if (await this.network.checkOnline()) this.findAnew();
  }

  /**
   * Loads an incomplete list again automatically. The events on view stay if that would fail again, or if the user has
   * scrolled down.
   */
  private async completeIfPossible(): Promise<void> {
    const { filter } = this;
    const isPossible = this.lacksDated() && !this.firstRow() && (await this.events.findsDated(filter));
    if (!this.lacksDated() || this.filter !== filter) return;
    if (isPossible && !this.firstRow()) this.findAnew();
    else this.completeLater();
  }

  /** Changes the search, and starts it if a city is known. */
  private searchFor(change: (search: EventSearch) => EventSearch): void {
    this.search.update(change);
    if (this.city()) this.findAnew();
  }

  private followCity(): void {
    cityForSearch(this.store)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe((city) => {
        const before = this.city();
        if (isSamePlace(city, before) && !this.search().around) return;
        this.city.set(city);
        const isOther = !!before && before.title !== city.title;
        this.searchFor((search) => ({ ...search, ...(before && { around: null }), ...(isOther && anyDate) }));
        if (city.config && !city.config.events) this.showUnavailable(city);
      });
  }

  /** In a city without events, the events tab disappears. A user who is on that tab sees a toast with the reason. */
  private showUnavailable({ title }: ActiveCity): void {
    if (!this.router.url.startsWith('/tabs/tabs/events')) return;
    const [header, message] = ['Title', 'Body'].map((part) => translate(`EVENTS.unavailable${part}`, { city: title }));
    void this.feedback.showToast(message, { header, position: 'top', buttonText: translate('COMMON.okayButton') });
  }

  /** Removes events that are over. On a new day, searches again. */
  override catchUp(): void {
    const [page, place] = [this.page(), this.place()];
    if (!page || !this.searchedAt) return;
    const search = stillAhead(this.search(), place);
    const { end } = filterOf(search, this.city()!);
    const isNewDay = end !== this.filter.end || dayOf(new Date(), place) !== dayOf(this.searchedAt, place);
    const items = page.items.filter((event) => isAhead(event, end));
    if (isNewDay || (page.items.length && !items.length)) return this.searchFor(() => search);
    this.store.setList('events', { ...page, items });
    this.reach(this.firstRow());
  }
}

/** Whether an event isn't over and begins before `end`. Also true if the event's next date is unknown. */
function isAhead(event: ListedEvent, end?: string | null): boolean {
  const when = whenIs(event);
  return !when || (!isGone(when) && (!end || when.start < new Date(end)));
}
