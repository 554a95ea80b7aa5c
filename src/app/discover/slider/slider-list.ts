import { Injectable, computed, inject, linkedSignal, signal } from '@angular/core';
import type { PagedList } from 'app/api/models/paged-list';
import { slot } from 'app/core/store/slot';
import type { ActiveCity } from 'app/location/city.model';
import { clearFilters, isPlain } from 'app/places/chosen-filters';
import { CityPlaceList } from 'app/places/list/city-place-list';
import type { PlacesTabParams } from 'app/places/list/places-tab-params';
import type { ListedPlace } from 'app/search/places/listed-place';
import { type PlaceSearch, everything } from 'app/search/places/place-search.model';
import { PlacesService } from 'app/search/places/places.service';
import { type Topic, filterVenueTopicsByCityAndDay } from '../data/topic';
import { TopicsService } from '../data/topics.service';
import { isOnSlider, isSearched, searchForTopic } from './slider-topic';

const pageSize = 15;

/** The venues of the trending tab, and the topics by which the user can filter them. */
@Injectable()
export class SliderList extends CityPlaceList {
  private readonly places = inject(PlacesService);
  private readonly topicsService = inject(TopicsService);

  readonly search = signal(everything);
  /** Null while the venues load. */
  readonly page = slot(this.store.list$('sliderPlaces'));
  readonly items = computed(() => this.page()?.items ?? []);
  readonly hasMore = signal(false);

  private readonly topicsOfHome = slot(this.store.list$('venueCategoryTopics'));
  /** The topics to show while the home tab has none, for example because no topic has a venue nearby. */
  private readonly ownTopics = signal<Topic[] | null>(null);
  /** The topics of the last city stay while those of the new one load. */
  private readonly allTopics = linkedSignal<Topic[] | null, Topic[]>({
    source: () => (this.topicsOfHome()?.items.length ? this.topicsOfHome()!.items : this.ownTopics()),
    computation: (topics, before) => topics ?? before?.value ?? [],
  });
  readonly sliderTopics = computed(() =>
    filterVenueTopicsByCityAndDay(this.allTopics().filter(isOnSlider), this.city()),
  );
  readonly topicSelected = computed(() => this.sliderTopics().find((topic) => isSearched(topic, this.search())));
  readonly isTrending = computed(() => !this.topicSelected() && isPlain({ ...this.search(), around: null }));

  selectTopic(topic: Topic): void {
    this.change((search) => searchForTopic(search, topic));
  }

  /** If the page's URL has no query parameters, "Trending" is selected. */
  protected override searchByParams(
    search: PlaceSearch,
    params: PlacesTabParams,
    before?: PlacesTabParams,
  ): PlaceSearch {
    if (Object.values(params).some(Boolean)) return super.searchByParams(search, params, before);
    return clearFilters({ ...search, around: null });
  }

  protected override readonly request: PlacesService['searchForPlaces'] = (inputs, sort) => {
    if (!this.allTopics().length) void this.readTopics();
    return this.places.searchForSliderPlaces(inputs, sort, null, pageSize);
  };

  protected override moveTo(city: ActiveCity): void {
    const topic = this.topicSelected();
    super.moveTo(city);
    // If the new city lacks the selected topic, the topic's title disappears from the screen. Clear the filters, too,
    // since the user could no longer see them.
    if (topic && this.topicSelected() !== topic) this.update(clearFilters);
  }

  private async readTopics(): Promise<void> {
    this.ownTopics.set(await this.topicsService.readTopics());
  }

  protected override settle(page: PagedList<ListedPlace> | null): void {
    if (page) this.searchFurther(page);
  }
}
