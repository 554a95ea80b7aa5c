/*
 * Keeps a draft of all filters while the modal is open and hands it over as a whole when the user
 * applies it. The inputs fill the draft with the filters in force, and the handlers of the
 * controls replace single values in it. Which sections and options appear is computed from the
 * draft, the type and the city. Clearing bypasses the draft and returns a fixed set of empty
 * filters.
 */
import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { PlaceSortField } from 'app/api/enums/schema-enums';
import type { SubCategory } from 'app/api/models/categories';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { isNotNull } from 'app/core/is-not-null';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import type { Place } from 'app/core/utils/helpers/place-clock';
import { isAroundMe } from 'app/location/city.model';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';
import { filter, merge, take } from 'rxjs';
import { CategoriesService } from '../categories/categories.service';
import { CategoryType, categoriesToChoose } from '../categories/category-type';
import { cuisines } from '../cuisines';
import { hasCuisines, mainCategory } from '../main-category';
import { DateFilter } from './date-filter.component';
import { dietryOptions, named, orders, prices, translated, vibes } from './filter-options';
import { FilterSection } from './filter-section.component';
import { type DateOption, type SearchFilterValues, noFilters, priceRange } from './search-filter-values';

/** Lets the user filter a list of venues or events. The result has all filters. Closing the modal gives no result. */
@Component({
  selector: 'search-filter-modal',
  imports: [SharedModule, ModalHeader, DateFilter, FilterSection],
  templateUrl: './search-filter.modal.html',
  styleUrl: './search-filter.modal.scss',
})
export class SearchFilterModalComponent {
  /**
   * Exists only for the type checker: `declare` creates no property, so there is nothing to read
   * here at run time.
   */
  declare readonly answer: SearchFilterValues;

  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private readonly analytics = inject(AnalyticsService);

  readonly type = input<CategoryType>(CategoryType.ENTITY);
  readonly selectedCategories = input<string[] | null>();
  readonly selectedSubCategories = input<string[] | null>();
  readonly selectedPrice = input<string | null>();
  readonly selectedOrder = input<PlaceSortField | null>();
  readonly selectedVibe = input<string | null>();
  readonly selectedCuisine = input<string | null>();
  readonly selectedDietryOption = input<string | null>();
  readonly acceptWalkIns = input<boolean | null>();
  readonly openNow = input<boolean | null>();
  readonly distance = input<number | null>();
  readonly hideDistanceFilter = input<boolean>();
  readonly currentDaySelected = input<DateOption | null>();
  readonly customDate = input<string | null>();
  /** The dates to choose from are in the time zone of this place. */
  readonly place = input<Place | null>();
  // These filters have no control in the modal. The modal's result contains them unchanged.
  readonly rewardVenue = input<boolean | null>();
  readonly outdoorArea = input<boolean | null>();
  readonly openLate = input<boolean | null>();

  /**
   * A change of any input read here computes the draft anew and drops the user's edits. `||` also
   * replaces empty values, so a distance of 0 becomes 5, while `??` keeps a false for walk-ins.
   * The date stays null until the user changes it, which tells the caller to leave the dates
   * alone.
   */
  protected readonly values = linkedSignal<SearchFilterValues>(() => ({
    price: this.selectedPrice() || 'All',
    order: this.selectedOrder() || 'score',
    categories: this.selectedCategories() ?? [],
    subCategories: this.selectedSubCategories() ?? null,
    cuisine: this.selectedCuisine() || null,
    dietryOption: this.selectedDietryOption() || null,
    dateData: null,
    acceptWalkIns: this.acceptWalkIns() ?? null,
    distance: this.distance() || 5,
    rewardVenue: this.rewardVenue() ?? null,
    outdoorArea: !!this.outdoorArea(),
    openLate: !!this.openLate(),
    priceRange,
    vibe: this.selectedVibe() || 'All',
    openNow: !!this.openNow(),
  }));

  /**
   * Takes the categories only once, so that they don't change in an open modal when the city changes. Empty if the
   * categories couldn't be loaded.
   */
  protected readonly allCategories = toSignal(
    merge(
      inject(CategoriesService).categories$,
      this.store.object$('allCategories').pipe(filter((all) => all?.length === 0)),
    ).pipe(take(1)),
  );
  /**
   * An empty list until the categories have arrived.
   */
  protected readonly categories = computed(() => categoriesToChoose(this.allCategories() ?? [], this.type()));
  /**
   * The sub-categories to offer, or undefined if there are none. If several categories are chosen,
   * the last one in the list that has sub-categories counts. For example, with no category and the
   * sub-category "Bistros", the result is the list of "Restaurants", which contains it.
   */
  protected readonly subCategories = computed(() => {
    const { categories, subCategories } = this.values();
    const isChosen = ({ title }: SubCategory) => !!subCategories?.includes(title!);
    // A link may have set a sub-category without its category: then find the category that contains it.
    return this.categories()
      .filter((category) => category.subCategories?.length)
      .findLast((category) =>
        categories.length ? categories.includes(category.title!) : category.subCategories!.some(isChosen),
      )?.subCategories;
  });

  /**
   * Whether cuisines and diets are shown: for restaurants, or if one is already chosen, so that the user can deselect
   * it.
   */
  protected readonly showCuisines = linkedSignal(
    () =>
      !!(this.selectedCategories()?.includes('Restaurants') || this.selectedCuisine() || this.selectedDietryOption()),
  );

  /**
   * Takes the first city that isn't null and ignores later ones, so the distance section can't
   * appear or vanish in an open modal.
   */
  private readonly city = toSignal(this.store.object$('city').pipe(filter(isNotNull), take(1)));
  protected readonly showDistance = computed(() => this.type() === CategoryType.ENTITY && isAroundMe(this.city()));

  protected readonly cuisines = computed(() => translated(cuisines, 'VALUES'));
  protected readonly dietryOptions = computed(() => translated(dietryOptions, 'VALUES'));
  protected readonly vibes = computed(() => translated(vibes, 'VALUES'));
  protected readonly prices = computed(() => translated(prices, 'PRICES'));
  /**
   * Sorting by location makes no sense without a distance, so hideDistanceFilter leaves four of
   * the five orders.
   */
  protected readonly orders = computed(() =>
    translated(
      orders.filter((order) => order !== 'location' || !this.hideDistanceFilter()),
      'ORDERS',
    ),
  );

  /**
   * The title is both label and value, so the draft and the result identify categories by their
   * titles.
   */
  protected readonly titles = (categories: SubCategory[]) => named(categories.map(({ title }) => title!));

  /**
   * Allows one category at a time. A tap on a chosen category clears the choice, and a tap on
   * another one replaces it. Both are tracked.
   */
  protected selectMainCategory(title: string): void {
    this.analytics.trackEvent('Category', { title, type: 'Category' });
    if (this.values().categories.includes(title)) {
      // Returns before showCuisines is set, so deselecting a category leaves the cuisines as
      // visible or hidden as they were.
      this.change(mainCategory(null));
      return;
    }
    this.showCuisines.set(hasCuisines(title));
    this.change(mainCategory(title));
  }

  protected selectSubCategory(title: string): void {
    this.analytics.trackEvent('Category', { title, type: 'Category' });
    // Replaces the list instead of adding to it: from "Bistros", a tap on "Fine Food" gives only
    // "Fine Food", and a second tap gives an empty list.
    this.change({ subCategories: this.values().subCategories?.includes(title) ? [] : [title] });
  }

  /**
   * A second tap deselects the cuisine. Each tap therefore changes the draft, and needs no check
   * before it is tracked.
   */
  protected selectCuisines(cuisine: string): void {
    this.analytics.trackEvent('Cuisine Chosen', { cuisine });
    this.change({ cuisine: cuisine === this.values().cuisine ? null : cuisine });
  }

  protected selectDietryOption(dietryOption: string): void {
    this.analytics.trackEvent('Dietry Option Chosen', { dietryOption });
    this.change({ dietryOption: dietryOption === this.values().dietryOption ? null : dietryOption });
  }

  protected onPriceChange(price: string): void {
    // A price can't be deselected by a second tap; "All" lifts the filter instead. The check keeps
    // repeated taps out of the analytics. Vibe and order below work in the same way.
    if (price !== this.values().price) this.apply({ price }, 'Price');
  }

  protected setVibe(vibe: string): void {
    if (vibe !== this.values().vibe) this.apply({ vibe }, 'Zadad');
  }

  protected setOrder(order: PlaceSortField): void {
    if (order !== this.values().order) this.apply({ order }, 'Order By');
  }

  protected onToggleChanged(acceptWalkIns: boolean): void {
    this.apply({ acceptWalkIns }, 'acceptWalkIns');
  }

  /**
   * Merges into a new object, which is what makes the signal notify its readers. The merge is
   * shallow: a list in `values` replaces the former list, so callers have to pass it complete.
   */
  protected change(values: Partial<SearchFilterValues>): void {
    this.values.update((before) => ({ ...before, ...values }));
  }

  protected applyFilter(): void {
    // Passes on the whole draft, including the filters that the user hasn't touched.
    void this.feedback.closeModal(this.values());
  }

  protected resetFilters(): void {
    // Contains the dates for "All" rather than null, so clearing also resets the dates. The order
    // becomes null here, not the "score" that the draft starts with.
    void this.feedback.closeModal(noFilters);
  }

  /**
   * For controls whose choice is reported by the name of the filter alone, without the chosen
   * value.
   */
  private apply(values: Partial<SearchFilterValues>, filter: string): void {
    this.change(values);
    this.analytics.trackEvent('Filter Applied', { filter });
  }
}
