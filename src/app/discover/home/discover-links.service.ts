/*
 * Turns taps on cards into navigation, modals and analytics events. It keeps no state of its own,
 * so its methods can be called in any order.
 */
import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { Podcast } from 'app/api/models/discover';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';
import type { Topic } from '../data/topic';
import { TopicsService } from '../data/topics.service';

/** Opens the pages and modals behind the cards of the home tab. */
@Injectable({ providedIn: 'root' })
export class DiscoverLinksService {
  private readonly analytics = inject(AnalyticsService);
  private readonly feedback = inject(FeedbackService);
  private readonly navigation = inject(NavController);
  private readonly topics = inject(TopicsService);

  /** Opens the topic or, if it is null, the trending venues. */
  async topicEventhandler(topic: Topic | null): Promise<void> {
    // The event is tracked only once the page has opened, so an error while opening it also
    // prevents the tracking.
    if (topic) await this.topics.selectVenueTopic(topic);
    else await this.navigation.navigateForward(['tabs', 'tabs', 'slider']);
    // For null, both values are undefined, and the event gets the type Default and the title
    // Trending. Because of `||`, an empty title is replaced too.
    const { type, title } = topic ?? {};
    this.analytics.trackEvent('Discover Slider', { type: type || 'Default', title: title || 'Trending' });
  }

  async openPodcastModal({ title, list }: Podcast): Promise<void> {
    // Here the event comes before the modal, so the tap is tracked even if opening fails.
    this.analytics.trackEvent('Podcast Slider Click', { podcast: title });
    await this.feedback.openModal('influencer-saved-places', { id: list?.id, isModal: true, isOfPodcast: true });
  }

  async openRecommendModal(): Promise<void> {
    const properties = { recommendForm: true, title: translate('DISCOVER.recommend') };
    await this.feedback.openModal('app-feedback-form', properties, 'large-overlay-modal');
  }
}
