import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import {
  eventImagesQuery,
  listPodcastsQuery,
  offerImagesQuery,
  randomVenuesQuery,
  repeatEventImagesQuery,
  searchFeaturedPlacesQuery,
  venueImagesQuery,
} from 'app/api/documents/discover';
import { placePickSearchQuery } from 'app/api/documents/place-search';
import { RecordStatus } from 'app/api/enums/app-enums';
import { ErrorType, isFailure, orNull } from 'app/api/error-type';
import type { TopicType } from 'app/api/models/discover';
import type { Entity } from 'app/api/models/entity';
import type { PagedList } from 'app/api/models/paged-list';
import type { Query } from 'app/api/query';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { StoreService } from 'app/core/store/store.service';
import { dayjs } from 'app/core/utils/helpers/dates';
import { UsageService } from 'app/core/utils/usage.service';
import { type ActiveCity, areaToSearchIn, isArea } from 'app/location/city.model';
import { wholeCity } from 'app/location/nearest-city';
import { CategoriesService } from 'app/search/categories/categories.service';
import { type FeaturedPost, isOver, readyPost } from './featured-post';
import type { Topic } from './topic';
import type { TopicFinding } from './topic-picture';
import { topicVenueSearch } from './topic-venue-search';

interface PicturedItem {
  images?: string[] | null;
  entityId?: string | null;
}

const items: Partial<Record<TopicType, { document: Query<PicturedItem | null>; imageType: string }>> = {
  venue: { document: venueImagesQuery, imageType: 'entities' },
  event: { document: eventImagesQuery, imageType: 'events' },
  'repeat-event': { document: repeatEventImagesQuery, imageType: 'events' },
  offer: { document: offerImagesQuery, imageType: 'offers' },
};

/** Loads the content of the home tab, except for the list of topics. */
@Injectable({ providedIn: 'root' })
export class DiscoverService extends ApiService {
  private readonly store = inject(StoreService);
  private readonly analytics = inject(AnalyticsService);
  private readonly usage = inject(UsageService);
  private readonly categories = inject(CategoriesService);

  /** Loads the promoted posts of a city or an area. If an area has none, loads those of its whole city. */
  async searchPromotedPosts(city: ActiveCity): Promise<PagedList<FeaturedPost> | ErrorType> {
    if (!isArea(city))
      return this.searchPosts({ city: { eq: wholeCity(city, this.store.getList('cities')?.items) ?? city.title } });
    const ofArea = await this.searchPosts({ area: { eq: city.title } });
    return !isFailure(ofArea) && ofArea.items.length ? ofArea : this.searchPosts({ city: { eq: city.parentCity } });
  }

  /**
   * Loads the podcasts that present a list of places into the store's list `podcasts`, unless that list is already
   * loaded. Resolves to false if the request fails.
   */
  async getPodcasts(): Promise<boolean> {
    if (this.store.getList('podcasts')) return true;
    const variables = { status: RecordStatus.ACTIVE, limit: 7, sortDirection: 'DESC' };
    const page = await this.ask(listPodcastsQuery, variables, 'guest');
    if (isFailure(page)) return false;
    const podcasts = page?.items.filter(({ list }) => !!list?.id) ?? [];
    this.store.setList('podcasts', { items: podcasts, nextToken: page?.nextToken ?? null });
    return true;
  }

  /**
   * Finds the pictures for each topic's card. The results are in the order of `topics`. A result is null if nothing was
   * found for the topic, and an error code if the request failed.
   */
  getVenueTopicResults(topics: Topic[]): Promise<(TopicFinding | ErrorType | null)[]> {
    // Several topics can lead to the same search, which is sent only once.
    const searches = new Map<string, Promise<PagedList<Entity> | ErrorType | null>>();
    return Promise.all(
      topics.map((topic) => {
        const isNew = !!topic.updatedAt && dayjs().diff(topic.updatedAt, 'day', true) < 7;
        const shown = { ...topic, showNewBadge: isNew };
        return topic.itemId && topic.type ? this.getTopicItemImage(shown) : this.findVenueOf(shown, searches);
      }),
    );
  }

  /**
   * Loads some of the best venues of a category in the active city. If the city has none, loads venues of all
   * categories. Null if the request fails.
   */
  async randomSearch(category?: string | null): Promise<Entity[] | null> {
    const city = this.store.getObject('city');
    const title = wholeCity(city, this.store.getList('cities')?.items);
    const area = areaToSearchIn(city);
    const filter = {
      status: { eq: RecordStatus.ACTIVE },
      ...(title && { city: { eq: title } }),
      ...(area && { area: { eq: area } }),
    };
    const search = async (filter: object) => {
      const variables = { filter, limit: 40, sort: { field: 'score', direction: 'desc' } };
      return orNull(await this.ask(randomVenuesQuery, variables))?.items;
    };
    const venues = await search({ ...filter, ...(category && { categories: { match: category } }) });
    return (venues?.length ? venues : await search(filter)) ?? null;
  }

  addFeaturedImpressions(posts: FeaturedPost[]): void {
    for (const { event, entity } of posts) {
      const shown = event ? 'Event Impression' : entity && 'Venue Impression';
      if (shown) this.analytics.trackEvent(shown, { venue: (event ?? entity)?.id });
      for (const field of ['impressions', 'seen']) {
        if (event) this.usage.addEventCount(event, field);
        else if (entity) this.usage.addVenueCount(entity, field);
      }
    }
  }

  private async searchPosts(filter: object): Promise<PagedList<FeaturedPost> | ErrorType> {
    const variables = { filter, limit: 5 };
    const page = await this.ask(searchFeaturedPlacesQuery, variables, 'guest');
    if (isFailure(page)) return page;
    const posts = page?.items.filter((post) => !isOver(post)).map(readyPost) ?? [];
    return { ...page, items: posts, nextToken: page?.nextToken ?? null };
  }

  /** Loads the pictures of the event, venue or offer that the topic leads to. Null if it was deleted. */
  private async getTopicItemImage(topic: Topic): Promise<TopicFinding | ErrorType | null> {
    const item = items[topic.type!];
    if (!item)
      return { topic: { ...topic, imageType: 'venue-category-topics' }, images: topic.image ? [topic.image] : [] };
    const { document, imageType } = item;
    const found = await this.ask(document, { id: topic.itemId });
    if (isFailure(found) || !found) return found;
    return { topic: { ...topic, imageType, entityId: found.entityId }, images: found.images ?? [] };
  }

  /** Finds the venue that represents a topic in the active city. Null if there is none. */
  private async findVenueOf(
    topic: Topic,
    searches: Map<string, Promise<PagedList<Entity> | ErrorType | null>>,
  ): Promise<TopicFinding | ErrorType | null> {
    const input = topicVenueSearch(topic, this.store.getObject('city'));
    const key = JSON.stringify(input);
    if (!searches.has(key)) searches.set(key, this.ask(placePickSearchQuery, { input }));
    const page = await searches.get(key)!;
    if (isFailure(page)) return page;
    const venue = page?.items[0];
    if (!venue) return null;
    if (venue.images?.length) return { topic: { ...topic, imageType: 'entities' }, images: venue.images, venue };
    const ofCategory = this.categories.getCategoryImage(venue.categories?.[0]);
    const [image, imageType] = ofCategory ? [ofCategory, 'categories'] : [topic.image, 'venue-category-topics'];
    return { topic: { ...topic, imageType }, images: image ? [image] : [], venue };
  }
}
