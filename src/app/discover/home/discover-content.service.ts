import { Injectable, inject } from '@angular/core';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { Entity } from 'app/api/models/entity';
import type { PagedList } from 'app/api/models/paged-list';
import { preferences } from 'app/core/device/preferences';
import { afterFirstContent } from 'app/core/first-content';
import { StoreService } from 'app/core/store/store.service';
import { keepRows } from 'app/core/utils/helpers/keep-rows';
import type { ActiveCity } from 'app/location/city.model';
import { type VisitedCity, holdsIn, readVisit, visitedCity } from 'app/location/visited-city';
import { PlacesService } from 'app/search/places/places.service';
import { DiscoverService } from '../data/discover.service';
import { type FeaturedPost, isOver } from '../data/featured-post';
import { type Topic, filterVenueTopicsByCityAndDay, mixedTopicsFor } from '../data/topic';
import { withPictures } from '../data/topic-picture';
import { TopicsService } from '../data/topics.service';

/** What the carousel showed when the user left the app. The next start begins with it. */
interface LastVisit {
  city: VisitedCity;
  posts: FeaturedPost[];
  topics: Topic[];
}

const key = 'last-discover-visit';

/** Fills the lists of the home tab, which hold nothing only while their first content is on its way. */
@Injectable({ providedIn: 'root' })
export class DiscoverContentService {
  private readonly store = inject(StoreService);
  private readonly discover = inject(DiscoverService);
  private readonly topics = inject(TopicsService);
  private readonly places = inject(PlacesService);

  /** The city whose posts and topics the lists hold. */
  private shown?: VisitedCity;
  private loading?: object;
  /** The posts that this run of the app has received for the city. */
  private received: FeaturedPost[] = [];

  async showLastVisit(): Promise<void> {
    const visit = await readVisit<LastVisit>(this.store, key, { city: {}, posts: [{}], topics: [{}] });
    if (!visit || this.store.getList('featured')) return;
    this.shown = visit.city;
    this.store.setList('featured', page(visit.posts.filter((post) => !isOver(post))));
    this.store.setList('venueCategoryTopics', page(filterVenueTopicsByCityAndDay(visit.topics, visit.city)));
  }

  /** Tells whether all has been read; nothing when another load has taken over. */
  async generateDiscoverPageContent(city: ActiveCity): Promise<boolean | undefined> {
    const loading = (this.loading = {});
    const isOvertaken = () => this.loading !== loading;
    if (this.shown && !holdsIn(city, this.shown)) {
      this.received = [];
      this.store.setList('featured', null);
      this.store.setList('venueCategoryTopics', null);
    }
    this.shown = visitedCity(city);

    void this.discover.getPodcasts();
    const [topics, posts] = await Promise.all([
      this.topics.fetchVenueCategoryTopics(),
      this.discover.searchPromotedPosts(city),
    ]);
    if (isOvertaken()) return undefined;
    const newPosts = this.showPosts(posts);
    if (!this.store.getList('venueCategoryTopics')) this.store.setList('venueCategoryTopics', page([]));

    const findings = await this.discover.getVenueTopicResults(topics?.items ?? []);
    if (isOvertaken()) return undefined;
    const found = findings.flatMap((finding) => (finding && !isFailure(finding) ? finding : []));
    const isCutOff = findings.length > 0 && findings.every(isFailure);
    if (findings.length && !isCutOff) {
      const shown = this.store.getList('venueCategoryTopics')?.items;
      this.store.setList('venueCategoryTopics', page(withPictures(found, shown)));
    }

    const venues = found.flatMap(({ venue }) => venue ?? []);
    void this.count(newPosts, venues);
    const isComplete = !!topics && !isFailure(posts) && !isCutOff;
    if (isComplete) void this.keep(city, newPosts);
    return isComplete;
  }

  /**
   * Without new posts the city keeps those that this run has received; those of the last visit may be about a venue
   * that is gone. Answers with the new posts.
   */
  private showPosts(answer: PagedList<FeaturedPost> | ErrorType): FeaturedPost[] {
    const shown = this.store.getList('featured')?.items ?? [];
    const posts = isFailure(answer) ? [] : answer.items;
    if (posts.length) this.received = keepRows(shown, posts);
    this.store.setList('featured', page(isFailure(answer) ? shown : this.received));
    return posts;
  }

  /** Counting takes more than twenty requests, which would otherwise hold up the pictures. */
  private async count(posts: FeaturedPost[], venues: Entity[]): Promise<void> {
    await afterFirstContent();
    this.discover.addFeaturedImpressions(posts);
    this.places.addPlacesImpressions(venues);
  }

  /** Keeps the content for the next start, its topics in another order, so that each start shows other ones. */
  private async keep(city: ActiveCity, posts: FeaturedPost[]): Promise<void> {
    const topics = this.store.getList('venueCategoryTopics')?.items ?? [];
    await afterFirstContent();
    const visit: LastVisit = { city: visitedCity(city), posts, topics: mixedTopicsFor(topics, city) };
    await preferences.setJson(key, visit);
  }
}

const page = <T>(items: T[]) => ({ items, nextToken: null });
