/*
 * Brings together two sources of results for the typed text: suggestions picked from loaded
 * cities, categories and cuisines with every letter, and the answers of `TermSearch`, which follow
 * after a pause in typing. Computed signals turn both into rows for the template. Choosing a
 * result closes this modal and then opens the result's page, choosing a category or cuisine opens
 * a tab with query parameters, and choosing a city just closes the modal. `TermSearch` is provided
 * here, so each opened page starts with an empty text, while `SearchService` comes from outside
 * the page.
 */
import {
  Component,
  DestroyRef,
  afterRenderEffect,
  computed,
  inject,
  input,
  linkedSignal,
  signal,
  viewChild,
} from '@angular/core';
import type { Params } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';
import { NavController } from '@ionic/angular/nav-controller';
import type { City, CityArea } from 'app/api/models/city';
import { asNow } from 'app/auth/as-now';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { EventBusService } from 'app/core/event-bus.service';
import { translate } from 'app/core/language/texts';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { PhoneService } from 'app/core/utils/phone.service';
import { chooseCity, trackUserCity } from 'app/location/chosen-city';
import { CitiesBarComponent } from 'app/location/cities-bar/cities-bar.component';
import { areasOf } from 'app/location/city-areas';
import { GeolocationService } from 'app/location/geolocation.service';
import { explainMissingPosition } from 'app/location/position-missing';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';
import { EmptyStateComponent } from 'app/shared/states/empty-state.component';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { CategoriesBarComponent } from '../categories-bar/categories-bar.component';
import { CategoryType, categoriesOfBar } from '../categories/category-type';
import type { RecentSearch, ResultType, SearchResult, WebPlace } from '../search.model';
import { SearchService } from '../search.service';
import * as rows from './result-rows';
import { ResultSection, rowsAtFirst } from './result-section.component';
import { citiesNearby, findCategories, findCities, findCuisines } from './suggestions';
import { TermSearch } from './term-search';

/**
 * How many rows each section shows at first. `showMoreItems` accepts exactly these keys.
 */
const limitsAtFirst = { locations: rowsAtFirst, cuisines: rowsAtFirst, venues: rowsAtFirst, webPlaces: 3 };
/**
 * Goes up to the next multiple of ten, also from a multiple of ten: 4 becomes 10, and 10 becomes
 * 20.
 */
const nextTen = (limit: number) => limit - (limit % 10) + 10;

/**
 * The first part of the route to a result's page, by the type of the result. `goToItem` appends
 * the id.
 */
const paths: Record<ResultType, string> = {
  events: 'event',
  places: 'place',
  artists: 'artist',
  zelkfluencer: 'zododu',
  list: 'user-saved-places',
};

/** The page that searches the whole app. It opens as a modal over a tab, and closes before a result's page opens. */
@TrackViewEnter('SearchPage')
@Component({
  selector: 'search',
  imports: [
    SharedModule,
    CitiesBarComponent,
    CategoriesBarComponent,
    ResultSection,
    EmptyStateComponent,
    ErrorTypeComponent,
  ],
  providers: [TermSearch],
  templateUrl: './search.page.html',
  styleUrl: './search.page.scss',
})
export class SearchPage {
  private readonly store = inject(StoreService);
  protected readonly termSearch = inject(TermSearch);
  private readonly search = inject(SearchService);
  private readonly geolocation = inject(GeolocationService);
  private readonly analytics = inject(AnalyticsService);
  private readonly bus = inject(EventBusService);
  private readonly navigation = inject(NavController);
  private readonly feedback = inject(FeedbackService);
  protected readonly phone = inject(PhoneService);
  private readonly destroyRef = inject(DestroyRef);

  /**
   * Decides which categories are offered, whether cuisines are suggested and which tab a category
   * opens.
   */
  readonly type = input<CategoryType>(CategoryType.ENTITY);

  private readonly field = viewChild.required(IonSearchbar);
  private readonly content = viewChild.required(IonContent);

  protected readonly placeholders = Array.from({ length: 13 }, (_, row) => row);
  protected readonly loadingCurrentPosition = signal(false);
  protected readonly history = signal<rows.ResultRow<RecentSearch>[]>([]);
  /**
   * Adjusts the limits whenever a search for another term begins. Venues shrink to at most 10, so
   * 30 becomes 10 but 4 stays 4. Web places return to 3, while locations and cuisines keep what
   * the user has expanded.
   */
  protected readonly limits = linkedSignal<string, typeof limitsAtFirst>({
    source: this.termSearch.currentTerm,
    // There is no earlier value on the first run, which therefore starts from the initial limits.
    computation: (_, before) => {
      const { venues, ...others } = before?.value ?? limitsAtFirst;
      return { ...others, venues: Math.min(venues, 10), webPlaces: limitsAtFirst.webPlaces };
    },
  });

  private readonly cities = slot(this.store.list$('cities'));
  /**
   * Computed only when the cities change. New objects for each typed letter would make the list draw its rows again.
   */
  private readonly areas = computed(() => (this.cities()?.items ?? []).flatMap(areasOf));
  private readonly user = slot(this.store.object$('currentUser'));
  /**
   * Set by the first tap on a result and never reset, because the page closes after it.
   */
  private isLeaving = false;
  /**
   * Read once when the page is created, so the nearby cities don't change their order while the
   * page is open. Without a known position, the chosen city's location serves as the center.
   */
  private readonly center = this.store.getObject('position') ?? this.store.getObject('city')?.location;
  protected readonly nearbyCities = computed(() => citiesNearby(this.cities()?.items ?? [], this.center));

  private readonly allCategories = slot(this.store.object$('categories'));
  protected readonly categories = computed(() => categoriesOfBar(this.allCategories() ?? [], this.type()));

  protected readonly term = this.termSearch.queryTerm;
  /**
   * The cities, categories and cuisines that match the typed text. They are found without a request, and so change with
   * every letter.
   */
  protected readonly matches = computed(() => {
    const term = this.term();
    // An empty term must stop here: every text contains the empty string, so the finders would
    // return all cities, categories and cuisines.
    if (!term) return {};
    return {
      cities: findCities(this.cities()?.items ?? [], this.areas(), term).map(rows.cityRow),
      categories: findCategories(this.categories(), term).map(rows.categoryRow),
      cuisines: this.type() === CategoryType.ENTITY ? findCuisines(term).map(rows.cuisineRow) : [],
    };
  });
  /**
   * A type without an answer stays undefined, which hides its section. Web places arrive as a
   * plain list, the other types as an object with `items`.
   */
  protected readonly results = computed(() => {
    const { venues, events, webPlaces, lists, influencers, artists } = this.termSearch.found();
    const city = this.search.activeCity();
    return {
      venues: venues?.items.map(rows.venueRow),
      events: events?.items.map((event) => rows.eventRow(event, city)),
      webPlaces: webPlaces?.map(rows.webPlaceRow),
      lists: lists?.items.map(rows.listRow),
      influencers: influencers?.items.map((person) => rows.influencerRow(asNow(person, this.user()))),
      artists: artists?.items.map(rows.artistRow),
    };
  });
  /**
   * Merging the two objects is safe for this check because they share no keys; otherwise one type
   * would hide another.
   */
  protected readonly isEmpty = computed(
    () => !Object.values({ ...this.matches(), ...this.results() }).some((found) => found?.length),
  );
  /**
   * Whether screen readers announce that nothing was found. Only true after the search has ended, since an announcement
   * can't be taken back.
   */
  protected readonly hasFoundNothing = computed(() => {
    const { searching, isOutdated, error } = this.termSearch;
    // `isOutdated` covers the pause in typing, when no search is running yet but the results still
    // belong to the earlier term.
    return !!this.term() && this.isEmpty() && !searching() && !isOutdated() && !error();
  });

  constructor() {
    void this.search.recentSearches().then((searches) => this.history.set(searches.map(rows.recentRow)));
    // Starts the first search here, since the effect in `TermSearch` reacts only when the text
    // differs from the current term, and both are empty now. Results that are already there and
    // still fresh are kept.
    if (this.isEmpty() || this.search.isStale()) void this.termSearch.runSearch();
    // Waits for rendering because `content` is a required view child, and reading it in the
    // constructor would throw an error.
    afterRenderEffect(() => {
      // Read only to make the effect run again: each change of the term scrolls back to the top.
      this.term();
      void this.content().scrollToTop();
    });
  }

  ionViewDidEnter(): void {
    this.analytics.trackTiming('Search Page', 'page');
    void this.field().setFocus();
  }

  /**
   * Only raises the limit, for sections whose rows are all loaded. Venues come in pages and need
   * `showMoreVenues`.
   */
  protected showMoreItems(section: keyof typeof limitsAtFirst): void {
    this.limits.update((limits) => ({ ...limits, [section]: nextTen(limits[section]) }));
  }

  /**
   * Loads enough venues first and raises the limit afterwards, so that a failed request leaves the
   * list as it was. With a limit of 4, it asks for 10 venues.
   */
  protected async showMoreVenues(): Promise<void> {
    const term = this.termSearch.currentTerm();
    const venues = nextTen(this.limits().venues);
    const failure = await this.termSearch.readPlaces(venues);
    // While the pages were loading, the page may have closed or another search may have begun. The
    // old limit and error must not be applied to the new results.
    if (this.destroyRef.destroyed || term !== this.termSearch.currentTerm()) return;
    if (failure) void this.feedback.showToast(translate(`ERRORS.${failure}`), { duration: 3000 });
    else this.limits.update((limits) => ({ ...limits, venues }));
  }

  /** Opens the page of a result. */
  protected goToItem(type: ResultType, result: SearchResult, isPastSearch = false): void {
    if (this.isLeaving) return; // the second tap of a double tap
    this.isLeaving = true;
    if (!isPastSearch) void this.search.storeSearchQuery(result, type);
    // The route of an event has a third part, its type. The other results need only the path and
    // the id.
    const route = [paths[type], result.id, ...(type === 'events' ? [result.type] : [])];
    this.navigateWithDelay(() => this.navigation.navigateForward(route));
  }

  protected goToGoogleItem(place: WebPlace): void {
    this.search.goToGoogleItem(place);
    const options = { animated: true, animationDirection: 'forward' } as const;
    this.navigateWithDelay(() => this.navigation.navigateRoot(['tabs', 'tabs', 'places'], options));
  }

  protected searchByCity(place: City | CityArea | null): void {
    if (!place) return;
    chooseCity(this.store, place);
    trackUserCity(this.analytics, place);
    this.back();
  }

  /**
   * Without a category, the router drops the empty parameter and the tab opens without one.
   */
  protected searchByCategory(category: string | null | undefined): void {
    this.openTab({ category });
    this.trackFeature('Category Search - Search Modal');
  }

  protected searchByCuisine(cuisine: string): void {
    this.openTab({ cuisine, category: 'Restaurants' });
    this.trackFeature('Cusine Search - Search Page');
  }

  protected async openCategoriesModal(): Promise<void> {
    const properties = { type: this.type(), showSubCategories: true };
    const choice = await this.feedback.openModal('category-search', properties, 'large-overlay-modal');
    if (!choice) return;
    if (choice === 'All') this.bus.publish('all:wanted', this.type());
    // For "All", both lists are missing, so both names are undefined. Otherwise only the first
    // entry of each list counts.
    const { categories: [category] = [], subCategories: [subCategory] = [] } = choice === 'All' ? {} : choice;
    // A sub-category takes precedence and is passed alone, without its category.
    this.openTab(subCategory ? { subCategory } : { category });
  }

  /** Finds the user's position and searches around it. */
  protected async getCurrentLocation(): Promise<void> {
    if (this.loadingCurrentPosition()) return;
    this.loadingCurrentPosition.set(true);
    const city = await this.geolocation.getCurrentPosition(true, true, true);
    this.loadingCurrentPosition.set(false);
    // Finding the position can take a while. If the user has closed the page meanwhile, another
    // `back` could close a different modal.
    if (this.destroyRef.destroyed) return;
    if (city) this.back();
    else if (city === undefined) explainMissingPosition(this.feedback);
  }

  protected clearSearch(): void {
    void this.search.clearSearchResultHistory();
    this.history.set([]);
  }

  protected back(): void {
    void this.feedback.closeModal();
  }

  /** Waits until this page has slid away before it opens the next one. */
  private navigateWithDelay(navigate: () => Promise<boolean>): void {
    // The timer isn't tied to this page, so it still fires after the modal has been destroyed.
    this.back();
    setTimeout(() => void navigate(), 400);
  }

  /**
   * Opens the tab at once, unlike `navigateWithDelay`, and closes the modal over it.
   */
  private openTab(queryParams: Params): void {
    const tab = this.type() === CategoryType.EVENT ? 'events' : 'places';
    void this.navigation.navigateForward(['tabs', 'tabs', tab], { queryParams });
    this.back();
  }

  private trackFeature(feature: string): void {
    this.analytics.trackEvent('App Feature Used', { feature, type: 'Stand Alone' });
  }
}
