/*
 * Opens the search filter modal with inputs for venues or for events and prints the outcome as
 * JSON. Each of the two keeps its last choice in its own field and builds the next inputs from it.
 * If the modal closes without values, the kept choice and the printed answer stay as they were.
 */
import { JsonPipe } from '@angular/common';
import { Component, inject, signal } from '@angular/core';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { isAroundMe } from 'app/location/city.model';
import { applyFilters, filtersInForce } from 'app/places/chosen-filters';
import { CategoryType } from 'app/search/categories/category-type';
import type { PlaceSearch } from 'app/search/places/place-search.model';
import type { SearchFilterValues } from 'app/search/search-filter-modal/search-filter-values';
import { SharedModule } from 'app/shared/shared.module';

@Component({
  selector: 'filters-demo',
  imports: [SharedModule, JsonPipe],
  template: `
    <h2 class="section-title">Filters</h2>
    <ion-button (click)="filterVenues()">Filter venues</ion-button>
    <ion-button (click)="filterEvents()">Filter events</ion-button>
    <pre>{{ answer() | json }}</pre>
  `,
})
export class FiltersDemo {
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);

  protected readonly answer = signal<PlaceSearch | SearchFilterValues | null>(null);
  private places: PlaceSearch = { filters: {}, sort: null };
  private events?: SearchFilterValues;

  protected async filterVenues(): Promise<void> {
    // Read once before the modal opens, so that the inputs and the result are handled with the
    // same value even if the city changes meanwhile.
    const isLocationSearch = isAroundMe(this.store.getObject('city'));
    const values = await this.open(filtersInForce(this.places, isLocationSearch));
    if (!values) return;
    this.places = applyFilters(this.places, values, isLocationSearch);
    this.answer.set(this.places);
  }

  protected async filterEvents(): Promise<void> {
    const date = this.events?.dateData;
    // At the first opening, `events` is undefined, so no category or day is passed and
    // `customDate` is null. Later, a start date is passed only if the day was 'Custom'.
    const values = await this.open({
      type: CategoryType.EVENT,
      selectedCategories: this.events?.categories,
      selectedSubCategories: this.events?.subCategories,
      currentDaySelected: date?.when,
      customDate: date?.when === 'Custom' ? date.start : null,
    });
    if (!values) return;
    // Values without a date keep the earlier date, and null is stored if there was none. The
    // printed answer shows the values as they came, so it can differ from what is kept.
    this.events = { ...values, dateData: values.dateData ?? date ?? null };
    this.answer.set(values);
  }

  private open(inputs: object): Promise<SearchFilterValues | undefined> {
    return this.feedback.openModal('search-filter-modal', inputs);
  }
}
