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

/** What the carousel showed when the user left the app. The next start begins with it. */
interface LastVisit {
  city: VisitedCity;
  posts: FeaturedPost[];
  topics: Topic[];
}

const key = 'last-discover-visit';

const parts = ['readPodcasts', 'readPosts', 'readTopics'] as const;

/** What has been read for a city since it was chosen, or since the day began there. */
interface Reading {
  city: ActiveCity;
  /** What is still to be asked for. */
  missing: readonly (typeof parts)[number][];
  posts?: FeaturedPost[];
  topics?: Topic[];
  /** By the id of the topic; null for one that leads nowhere. */
  findings: Map<string, TopicFinding | null>;
}

/** Fills the lists of the home tab, which hold nothing only while their first content is on its way. */
@Injectable({ providedIn: 'root' })
export class DiscoverContentService {
  private readonly store = inject(StoreService);
  private readonly discover = inject(DiscoverService);
  private readonly topics = inject(TopicsService);
  private readonly places = inject(PlacesService);

  /** The city whose posts and topics the lists hold. */
  private shown?: VisitedCity;
  private reading?: Reading;
  /** The posts that this run of the app has received for the city. */
  private received: FeaturedPost[] = [];

  async showLastVisit(): Promise<void> {
    const visit = await readVisit<LastVisit>(this.store, key, { city: {}, posts: [{}], topics: [{}] });
    if (!visit || this.store.getList('featured')) return;
    this.shown = visit.city;
    this.store.setList('featured', page(visit.posts.filter((post) => !isOver(post))));
    this.store.setList('venueCategoryTopics', page(filterVenueTopicsByCityAndDay(visit.topics, visit.city)));
  }

  /**
   * Reads all there is for the city, or `again` only what couldn't be read. Tells whether all is there now; nothing when
   * another reading has taken over, or is under way.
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

  // Each part tells whether it could be read.

  private readPodcasts(): Promise<boolean> {
    return this.discover.getPodcasts();
  }

  /**
   * Without new posts the city keeps those that this run has received; those of the last visit may be about a venue
   * that is gone.
   */
  private async readPosts(reading: Reading): Promise<boolean> {
    const answer = await this.discover.searchPromotedPosts(reading.city);
    // Posts stand among the topics. Shown before them, one would be the first slide.
    await firstNotNull(this.store.list$('venueCategoryTopics'));
    if (this.reading !== reading || isFailure(answer)) return false;
    const posts = (reading.posts = answer.items);
    if (posts.length) this.received = keepRows(this.store.getList('featured')?.items ?? [], posts);
    this.store.setList('featured', page(this.received));
    void afterFirstContent().then(() => this.discover.addFeaturedImpressions(posts));
    return true;
  }

  /** A topic that can't be asked about is left out until it can; when none can, they all show what they have. */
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
    if (findings.size) {
      const found = topics.flatMap(({ id }) => findings.get(id!) ?? []);
      const shown = this.store.getList('venueCategoryTopics')?.items;
      this.store.setList('venueCategoryTopics', page(withPictures(found, shown)));
    }
    const venues = answers.flatMap((answer) => (!isFailure(answer) && answer?.venue) || []);
    void afterFirstContent().then(() => this.places.addPlacesImpressions(venues));
    return !answers.some(isFailure);
  }

  /** Keeps the content for the next start, its topics in another order, so that each start shows other ones. */
  private async saveForNextStart({ city, posts, findings }: Reading): Promise<void> {
    if (!posts || !findings.size) return;
    const topics = this.store.getList('venueCategoryTopics')?.items ?? [];
    await afterFirstContent();
    const visit: LastVisit = { city: visitedCity(city), posts, topics: mixedTopicsFor(topics, city) };
    await preferences.setJson(key, visit);
  }
}

const page = <T>(items: T[]) => ({ items, nextToken: null });
