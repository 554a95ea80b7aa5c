import { Injectable, inject } from '@angular/core';
import { isFailure } from 'app/api/error-type';
import { preferences } from 'app/core/device/preferences';
import { afterFirstContent } from 'app/core/first-content';
import { firstNotNull } from 'app/core/first-not-null';
import { StoreService } from 'app/core/store/store.service';
import { keepRows } from 'app/core/utils/helpers/keep-rows';
import type { ActiveCity } from 'app/location/city.model';
import { type VisitedCity, holdsIn, readVisit, visitedCity } from 'app/location/visited-city';
import { PlacesService } from 'app/search/places/places.service';
import { DiscoverService } from '../data/discover.service';
import { type FeaturedPost, isOver } from '../data/featured-post';
import { type Topic, filterVenueTopicsByCityAndDay, mixedTopicsFor } from '../data/topic';
import { type TopicFinding, withPictures } from '../data/topic-picture';
import { TopicsService } from '../data/topics.service';

/**
 * The posts and topics that the home tab's carousel showed when the app last ran. At the next start, they are visible
 * until new ones have loaded.
 */
interface LastVisit {
  city: VisitedCity;
  posts: FeaturedPost[];
  topics: Topic[];
}

const key = 'last-discover-visit';

const parts = ['readPodcasts', 'readPosts', 'readTopics'] as const;

/**
 * The progress of loading the home tab's content for a city. Loading begins again when the user chooses a city, and on
 * each new day.
 */
interface Reading {
  city: ActiveCity;
  /** The parts of the content that have failed to load, or haven't been requested yet. */
  missing: readonly (typeof parts)[number][];
  posts?: FeaturedPost[];
  topics?: Topic[];
  /** The search results by the topics' ids. Null for a topic without a result. */
  findings: Map<string, TopicFinding | null>;
}

/**
 * Loads the content of the home tab into lists of the store. A list is null until its first content for the city has
 * loaded.
 */
@Injectable({ providedIn: 'root' })
export class DiscoverContentService {
  private readonly store = inject(StoreService);
  private readonly discover = inject(DiscoverService);
  private readonly topics = inject(TopicsService);
  private readonly places = inject(PlacesService);

  /** The city to which the posts and topics in the lists belong. */
  private shown?: VisitedCity;
  private reading?: Reading;
  /** The posts for the city that were loaded in this run of the app. */
  private received: FeaturedPost[] = [];

  async showLastVisit(): Promise<void> {
    const visit = await readVisit<LastVisit>(this.store, key, { city: {}, posts: [{}], topics: [{}] });
    if (!visit || this.store.getList('featured')) return;
    this.shown = visit.city;
    this.store.setList('featured', page(visit.posts.filter((post) => !isOver(post))));
    this.store.setList('venueCategoryTopics', page(filterVenueTopicsByCityAndDay(visit.topics, visit.city)));
  }

  /**
   * Loads all content for the city or, with `again`, only the parts that have failed. Resolves to whether everything is
   * loaded now. Resolves to undefined if another load has begun meanwhile, or if there was nothing to retry.
   */
  async generateDiscoverPageContent(city: ActiveCity, again = false): Promise<boolean | undefined> {
    const reading = (again && this.reading) || this.begin(city);
    const { missing } = reading;
    if (!missing.length) return undefined;
    reading.missing = [];
    const isRead = await Promise.all(missing.map((part) => this[part](reading)));
    if (this.reading !== reading) return undefined;
    reading.missing = missing.filter((_, place) => !isRead[place]);
    void this.saveForNextStart(reading);
    return !reading.missing.length;
  }

  private begin(city: ActiveCity): Reading {
    if (this.shown && !holdsIn(city, this.shown)) {
      this.received = [];
      this.store.setList('featured', null);
      this.store.setList('venueCategoryTopics', null);
    }
    this.shown = visitedCity(city);
    return (this.reading = { city, missing: parts, findings: new Map() });
  }

  // Each of the following methods loads one part of the content, and resolves to whether that succeeded.

  private readPodcasts(): Promise<boolean> {
    return this.discover.getPodcasts();
  }

  /**
   * Loads the promoted posts. If there are no new ones, the posts loaded since the app was started stay. Posts saved
   * before that are removed, since their venues may have been deleted.
   */
  private async readPosts(reading: Reading): Promise<boolean> {
    const answer = await this.discover.searchPromotedPosts(reading.city);
    // Wait for the topics, since the first slides are topics. Otherwise, a post would be the first slide until the
    // topics have loaded.
    await firstNotNull(this.store.list$('venueCategoryTopics'));
    if (this.reading !== reading || isFailure(answer)) return false;
    const posts = (reading.posts = answer.items);
    if (posts.length) this.received = keepRows(this.store.getList('featured')?.items ?? [], posts);
    this.store.setList('featured', page(this.received));
    void afterFirstContent().then(() => this.discover.addFeaturedImpressions(posts));
    return true;
  }

  /** Loads the topics, then their pictures. */
  private async readTopics(reading: Reading): Promise<boolean> {
    reading.topics ??= (await this.topics.fetchVenueCategoryTopics())?.items;
    if (this.reading !== reading) return false;
    if (!this.store.getList('venueCategoryTopics')) this.store.setList('venueCategoryTopics', page([]));
    if (!reading.topics) return false;

    const { topics, findings } = reading;
    const open = topics.filter(({ id }) => !findings.has(id!));
    const answers = await this.discover.getVenueTopicResults(open);
    if (this.reading !== reading) return false;
    answers.forEach((answer, place) => {
      if (!isFailure(answer)) findings.set(open[place].id!, answer);
    });
    // Hide topics whose request has failed or found nothing. If all requests have failed, show all topics rather than
    // none.
    if (findings.size) {
      const found = topics.flatMap(({ id }) => findings.get(id!) ?? []);
      const shown = this.store.getList('venueCategoryTopics')?.items;
      this.store.setList('venueCategoryTopics', page(withPictures(found, shown)));
    }
    const venues = answers.flatMap((answer) => (!isFailure(answer) && answer?.venue) || []);
    void afterFirstContent().then(() => this.places.addPlacesImpressions(venues));
    return !answers.some(isFailure);
  }

  /** Saves the content for the next start. The topics are shuffled, so that each start shows different ones. */
  private async saveForNextStart({ city, posts, findings }: Reading): Promise<void> {
    if (!posts || !findings.size) return;
    const topics = this.store.getList('venueCategoryTopics')?.items ?? [];
    await afterFirstContent();
    const visit: LastVisit = { city: visitedCity(city), posts, topics: mixedTopicsFor(topics, city) };
    await preferences.setJson(key, visit);
  }
}

const page = <T>(items: T[]) => ({ items, nextToken: null });
