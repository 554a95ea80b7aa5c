import { Component, effect, inject, signal, untracked } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { CardListComponent } from 'app/shared/cards/card-list.component';
import { CardDirective } from 'app/shared/cards/card.directive';
import { showGuideOnce } from 'app/shared/cards/guide';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';
import { EmojiStateComponent } from 'app/shared/states/emoji-state.component';
import { feedGuide } from './feed-guide';
import { InfluencerFeedService } from './influencer-feed.service';
import { ListFeed } from './list-feed';
import { TrendingZelkfluencersComponent } from './trending-zelkfluencers.component';
import { ZelkfluencersListCardComponent } from './zelkfluencers-list-card.component';

/** The feed: the influencers in a row, and below them the public lists of all users. */
@TrackViewEnter('ZelkfluencersListsPage')
@Component({
  selector: 'zelkfluencers-lists-page',
  imports: [
    SharedModule,
    CardDirective,
    CardListComponent,
    EmojiStateComponent,
    TrendingZelkfluencersComponent,
    ZelkfluencersListCardComponent,
  ],
  providers: [ListFeed],
  templateUrl: './zelkfluencers-lists.page.html',
  styles: `
    card-list {
      --loading-direction: column-reverse; /* placeholders have the author above the cover, like the cards */
    }
  `,
})
export class ZelkfluencersListsPage {
  protected readonly list = inject(ListFeed);
  protected readonly feed = inject(InfluencerFeedService);
  private readonly analytics = inject(AnalyticsService);
  private readonly feedback = inject(FeedbackService);
  private readonly navigation = inject(NavController);

  /** Whether the influencers failed to load. The page then shows only the public lists. */
  protected readonly isWithoutInfluencers = signal(false);

  constructor() {
    // Load the influencers together with the lists. If the influencers appeared later, they would push the visible
    // lists down.
    effect(() => {
      if (!this.list.failure()) untracked(() => void this.loadInfluencers());
    });
    showGuideOnce('zelkfluencer-lists', feedGuide, 'zelkfluencers-guide-modal');
  }

  protected ionViewDidEnter(): void {
    this.analytics.trackTiming('Zelkfluencers List Page', 'page');
  }

  /**
   * Opens the search for influencers. If the user closes it without opening an influencer, clears the search results.
   */
  protected async openSearch(): Promise<void> {
    if (!(await this.feedback.openModal('zelkfluencer-search'))) this.feed.clearSearch();
  }

  protected open(...path: string[]): void {
    void this.navigation.navigateForward(['zododu', ...path]);
  }

  private async loadInfluencers(): Promise<void> {
    if (this.feed.zelkfluencers()) return;
    this.isWithoutInfluencers.set(false);
    this.isWithoutInfluencers.set(!!(await this.feed.getInfluencers()));
  }
}
