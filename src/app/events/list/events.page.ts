/*
 * Connects the events tab's controls to an `EventList`, which holds the search. Query parameters,
 * category choices, the filter modal and the ways out of an empty result all end in a call to that
 * list, and the page reads the outcome back through the `search` signal. Taps on cards leave the
 * search alone: they open the event or go to a service that is imported on demand.
 */
import { Component, computed, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { translate } from 'app/core/language/texts';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { injectForTap } from 'app/core/utils/inject-for-tap';
import { cityToShow } from 'app/location/city-to-show';
import { CategoriesBarComponent } from 'app/search/categories-bar/categories-bar.component';
import { CategoryType } from 'app/search/categories/category-type';
import { SearchBarComponent, SearchBarEvent } from 'app/search/search-bar/search-bar.component';
import { CardListComponent } from 'app/shared/cards/card-list.component';
import { CardDirective } from 'app/shared/cards/card.directive';
import { showGuideOnce } from 'app/shared/cards/guide';
import type { WayOut } from 'app/shared/cards/no-cards.component';
import { injectTidyAddress } from 'app/shared/page/tab-address';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';
import type { EventCardAction } from '../event-card/event-card-action';
import { EventCardComponent } from '../event-card/event-card.component';
import type { ListedEvent } from '../listed-event';
import { EventList } from './event-list';
import { type EventSearch, anyDate, applyFilters, filtersInForce, unfiltered } from './event-search';
import { eventsGuide } from './events-guide';
import { eventsTabParams } from './events-tab-params';

/** Lists the events of the active city as cards. */
@TrackViewEnter('EventsPage')
@Component({
  selector: 'events',
  imports: [
    SharedModule,
    CardDirective,
    CardListComponent,
    CategoriesBarComponent,
    EventCardComponent,
    SearchBarComponent,
  ],
  providers: [EventList],
  templateUrl: './events.page.html',
  styles: `
    .incomplete {
      display: flex;
      align-items: center;
      justify-content: space-between;
      gap: var(--zelk-space-3);
      padding: var(--zelk-space-2) var(--zelk-margin);

      p {
        margin: 0;
      }

      ion-button {
        flex: none;
      }
    }
  `,
})
export class EventsPage {
  /**
   * Provided by this component, so the list and its search live as long as the page does.
   */
  protected readonly list = inject(EventList);
  private readonly navigation = inject(NavController);
  private readonly route = inject(ActivatedRoute);
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);

  /**
   * The dynamic import keeps the service's code out of this page's static imports.
   */
  private readonly links = injectForTap(() => import('./event-links.service').then((m) => m.EventLinksService));
  private readonly tidyAddress = injectTidyAddress();

  protected readonly categories = slot(this.store.object$('categories'));
  protected readonly city = toSignal(cityToShow(this.store));
  protected readonly search = this.list.search;
  /**
   * Translation key of the chosen date option: "Custom" becomes "DISCOVER.custom", and "All" gives
   * an empty string, as no date is set.
   */
  protected readonly dateKey = computed(() => {
    const { when } = this.search();
    return when === 'All' ? '' : `DISCOVER.${when.toLowerCase()}`;
  });

  /**
   * One way out for each filter in force, then one that clears them together. With a date and a
   * category set there are three; without filters the list is empty.
   */
  protected readonly waysOut = computed((): WayOut[] => {
    const { when, categories, subCategories } = this.search();
    const removals = [
      { isSet: when !== 'All', label: 'FILTER.REMOVE.date', change: anyDate },
      { isSet: !!categories.length, label: 'FILTER.REMOVE.categories', change: { categories: [] } },
      { isSet: !!subCategories.length, label: 'FILTER.REMOVE.subCategories', change: { subCategories: [] } },
    ].filter(({ isSet }) => isSet);
    // `unfiltered` has neither `price` nor `around`, so both survive the clearing.
    const clearing = removals.length ? [{ label: 'FILTER.clearFilters', change: unfiltered }] : [];
    return [...removals, ...clearing].map(({ label, change }) => ({
      label: translate(label),
      // Merged into the search when tapped, so that only the fields named in `change` are
      // overwritten.
      take: () => this.change(change),
    }));
  });

  constructor() {
    // The route emits its current parameters on subscription, so this also runs when the page is
    // created. `takeUntilDestroyed` without an argument needs an injection context, which the
    // constructor provides.
    this.route.queryParamMap.pipe(takeUntilDestroyed()).subscribe((query) => {
      const params = eventsTabParams(query);
      this.list.handleQueryParams(params);
      this.tidyAddress(params);
    });
    showGuideOnce('events', eventsGuide);
  }

  protected onsearchEvent(event: SearchBarEvent): void {
    if (event === SearchBarEvent.FILTER) void this.openFilters();
    if (event === SearchBarEvent.SEARCH) void this.feedback.openModal('search', { type: CategoryType.EVENT });
  }

  /**
   * Null deselects the category. The subcategories are emptied too, or those of the former
   * category would go on filtering.
   */
  protected categorySelected(title: string | null): void {
    this.change({ categories: title ? [title] : [], subCategories: [] });
  }

  protected onEventCardAction(action: EventCardAction, event: ListedEvent): void {
    this.links((links) => links.onEventCardAction(action, event));
  }

  protected goToEvent({ id, type }: ListedEvent): void {
    void this.navigation.navigateForward(['event', id, type]);
  }

  private change(filters: Partial<EventSearch>): void {
    this.list.change((search) => ({ ...search, ...filters }));
  }

  /**
   * The modal opens with the values in force. Closing it without a result leaves the search as it
   * is; otherwise the values are applied to the search that the list passes in, not to the one
   * read before the wait.
   */
  private async openFilters(): Promise<void> {
    const values = await this.feedback.openModal(
      'search-filter-modal',
      filtersInForce(this.search(), this.list.place()),
      'large-overlay-modal',
    );
    if (values) this.list.change((search) => applyFilters(search, values));
  }
}
