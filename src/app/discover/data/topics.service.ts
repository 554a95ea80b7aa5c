import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { ApiService } from 'app/api/api.service';
import { listVenueCategoryTopicsQuery } from 'app/api/documents/discover';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { VenueCategoryTopics } from 'app/api/models/discover';
import type { PagedList } from 'app/api/models/paged-list';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { StoreService } from 'app/core/store/store.service';
import { keepRows } from 'app/core/utils/helpers/keep-rows';
import { injectForTap } from 'app/core/utils/inject-for-tap';
import { LinksService } from 'app/core/utils/links.service';
import { isSamePlace } from 'app/location/same-place';
import { type Topic, filterVenueTopicsByCityAndDay, mixedTopicsFor } from './topic';

const pageSize = 30;

/** Loads the topics, and opens the one that the user taps. */
@Injectable({ providedIn: 'root' })
export class TopicsService extends ApiService {
  private readonly store = inject(StoreService);
  private readonly analytics = inject(AnalyticsService);
  private readonly links = inject(LinksService);
  private readonly navigation = inject(NavController);
  private readonly offers = injectForTap(() =>
    import('app/offers/offer-actions.service').then((m) => m.OfferActionsService),
  );

  /**
   * The running request for the topics. The home tab and the trending tab share it if both need the topics at the same
   * time.
   */
  private reading?: Promise<PagedList<VenueCategoryTopics> | ErrorType>;

  /** Loads the topics of all cities. Null if that fails. */
  async readTopics(): Promise<Topic[] | null> {
    const answer = await this.read();
    return isFailure(answer) ? null : mixedTopicsFor(answer?.items ?? [], null);
  }

  /**
   * Loads the topics that the home tab shows for the active city. Their pictures are loaded later. Returns null if the
   * request fails, or if the user has chosen another city meanwhile.
   */
  async fetchVenueCategoryTopics(): Promise<PagedList<Topic> | null> {
    const city = this.store.getObject('city');
    const answer = await this.read();
    if (isFailure(answer) || !isSamePlace(this.store.getObject('city'), city)) return null;
    if (!answer?.items.length) return { items: [], nextToken: null };

    const shown = this.store.getList('venueCategoryTopics')?.items ?? [];
    // Keep the order of the topics on the screen, but move pinned topics and those for today's weekday to the front:
    // the last topics in the list may not be shown.
    const items = filterVenueTopicsByCityAndDay(keepRows(shown, mixedTopicsFor(answer.items, city)), city);
    const nextToken = answer.nextToken ?? null;
    // Each topic shows its old picture until the new one is known.
    const withOldPictures = items.map((topic): Topic => {
      const before = shown.find(({ id }) => id === topic.id);
      return before ? { ...before, ...topic, image: before.image } : topic;
    });
    this.store.setList('venueCategoryTopics', { items: withOldPictures, nextToken });
    return { items, nextToken };
  }

  private read(): Promise<PagedList<VenueCategoryTopics> | ErrorType> {
    return (this.reading ??= this.ask(listVenueCategoryTopicsQuery, { limit: pageSize }, 'guest').finally(
      () => (this.reading = undefined),
    ));
  }

  async selectVenueTopic(topic: Topic): Promise<void> {
    const { type, itemId, URL } = topic;
    if (type === 'url') await this.links.openBrowser(URL!);
    else if (type === 'event') await this.navigation.navigateForward(['event', itemId, 'DEFAULT']);
    else if (type === 'repeat-event') await this.navigation.navigateForward(['event', itemId, 'REPEAT']);
    else if (type === 'venue') await this.navigation.navigateForward(['place', itemId]);
    else if (type === 'offer') await this.openOffer(topic);
    else await this.applyCategoryFilter(topic);
  }

  /** Shows the venues of a topic in the places tab or, if `sliderTopic` is set, in the trending tab. */
  async applyCategoryFilter({ title, sliderTopic, ...topic }: Topic): Promise<void> {
    this.analytics.trackEvent('Category Combo', { title });
    const { category, subCategory, price, tag, orderBy } = topic;
    const wanted = Object.entries({ category, subCategory, price, tag, orderBy });
    const queryParams = Object.fromEntries(wanted.filter(([, value]) => value != null && value !== ''));
    await this.navigation.navigateForward(['tabs', 'tabs', sliderTopic ? 'slider' : 'places'], { queryParams });
  }

  /** Opens the offer on its venue's page, or on the current page if the venue is unknown. */
  private async openOffer({ itemId, entityId }: Topic): Promise<void> {
    if (!entityId) return this.offers((offers) => offers.openOfferById(itemId!));
    const queryParams = { type: 'offer', offerId: itemId };
    await this.navigation.navigateForward(['place', entityId], { queryParams });
  }
}
