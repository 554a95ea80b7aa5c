/*
 * Loads an influencer and pages through their public lists, which open or are shared from here.
 * The constructor's read() starts the chain: the callback given to `recordOf` requests the first
 * page of lists, if there is none yet, and then the influencer. The lists' pages come through
 * `pages`, which passes the token of the next page to the service. Both requests use the id from
 * the route.
 */
import { Component, inject } from '@angular/core';
import { ActivatedRoute, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import type { User } from 'app/api/models/user';
import { translate } from 'app/core/language/texts';
import { fullName } from 'app/core/utils/helpers/full-name';
import type { DisplayedList } from 'app/core/utils/helpers/lists';
import { ShareService } from 'app/core/utils/share.service';
import { ListRetry } from 'app/shared/lists/list-retry';
import { NextPageComponent } from 'app/shared/lists/next-page.component';
import { pagesOf } from 'app/shared/lists/pages-of';
import { stackPage } from 'app/shared/page/stack-page';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';
import { EmptyStateComponent } from 'app/shared/states/empty-state.component';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { recordOf } from 'app/shared/states/record-of';
import { nounFor } from '../counted';
import { influencerName } from '../influencer-name';
import { BigNumPipe } from './big-num.pipe';
import { InfluencerService } from './influencer.service';
import { UserListItemComponent } from './user-list-item.component';

/** An influencer and their public lists. */
@TrackViewEnter('InfluencerPage')
@Component({
  selector: 'influencer',
  imports: [
    SharedModule,
    BigNumPipe,
    EmptyStateComponent,
    ErrorTypeComponent,
    NextPageComponent,
    UserListItemComponent,
  ],
  providers: [ListRetry],
  templateUrl: './influencer.page.html',
  styleUrl: './influencer.page.scss',
})
export class InfluencerPage {
  private readonly navigation = inject(NavController);
  private readonly sharing = inject(ShareService);
  private readonly service = inject(InfluencerService);

  /**
   * Read once from the route's snapshot, so this instance keeps the same influencer even if the
   * route's parameters change later.
   */
  private readonly id = inject(ActivatedRoute).snapshot.params['id'] as string;
  private readonly stackPage = stackPage(inject(Router));

  protected readonly influencer = recordOf(() => {
    // Reading the influencer again also requests the lists if none have arrived, but doesn't load
    // a further page once they have. `pages` is declared below, so the callback must not run
    // before the fields are set; the constructor's body is late enough.
    if (!this.pages.list()) this.loadData();
    return this.service.getInfluencer(this.id);
  });
  /** The influencer's public lists. */
  protected readonly pages = pagesOf((nextToken) => this.service.getUserLists(this.id, nextToken));
  protected readonly nounFor = nounFor;
  protected readonly nameOf = influencerName;

  private isSharing = false;

  constructor() {
    void this.influencer.read();
  }

  protected loadData(): void {
    void this.pages.next();
  }

  protected onListAction({ id }: DisplayedList): void {
    void this.navigation.navigateForward(['zododu/list', id, this.stackPage]);
  }

  protected async share(influencer: User): Promise<void> {
    // Ignores further taps while the short link is being generated, so one link is requested and
    // one share sheet opens.
    if (this.isSharing) return;
    this.isSharing = true;
    const handle = influencer.social?.instagram;
    const name = (fullName(influencer) || 'Anonymous') + (handle ? ` (@${handle})` : '');
    // The title goes into a copy, so the loaded influencer stays unchanged.
    const link = await this.sharing.generateShortLink('zododu', { ...influencer, title: name });
    this.isSharing = false;
    await this.sharing.share(translate('SHARE.placeTitle', { value: name }), undefined, link);
  }
}
