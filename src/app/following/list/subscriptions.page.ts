import { Component, computed, inject, input, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { ownFollows } from 'app/auth/collections/own-follows';
import { showSavedList } from 'app/auth/collections/saved-list';
import { MyThings } from 'app/auth/my-things.component';
import { UserService } from 'app/auth/user.service';
import { preferences } from 'app/core/device/preferences';
import { translate } from 'app/core/language/texts';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { TapticService } from 'app/core/taptic.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { titleCase } from 'app/core/utils/helpers/text';
import { SubscriptionService } from 'app/hearts/subscription.service';
import { CategoriesService } from 'app/search/categories/categories.service';
import { ListSearch } from 'app/shared/lists/list-search.component';
import { LargeTitle } from 'app/shared/page/large-title.component';
import { SharedModule } from 'app/shared/shared.module';
import { EmptyStateComponent } from 'app/shared/states/empty-state.component';
import { SkeletonListComponent } from 'app/shared/states/skeleton-list.component';
import { firstValueFrom } from 'rxjs';
import { FollowCardComponent } from './follow-card.component';
import { FollowRowComponent } from './follow-row.component';
import { type ShownFollow, followsWith, shownFollows } from './shown-follow';

type View = 'GRID' | 'ROW';

const maxFollowsWithoutSearch = 6;
const titles = new Map([
  ['following', 'PROFILE.following'],
  ['loyalty', 'LOYALTY.title'],
]);

/** The venues and promoters that the user follows. */
@Component({
  selector: 'subscriptions',
  imports: [
    SharedModule,
    EmptyStateComponent,
    FollowCardComponent,
    FollowRowComponent,
    LargeTitle,
    ListSearch,
    MyThings,
    SkeletonListComponent,
  ],
  templateUrl: './subscriptions.page.html',
  styleUrls: ['../../shared/lists/removal.scss', '../../shared/page/large-title.scss', './subscriptions.page.scss'],
})
export class SubscriptionsPage {
  private readonly categories = inject(CategoriesService);
  private readonly feedback = inject(FeedbackService);
  private readonly navigation = inject(NavController);
  private readonly store = inject(StoreService);
  private readonly subscriptions = inject(SubscriptionService);
  private readonly taptics = inject(TapticService);
  private readonly users = inject(UserService);

  /** The part of the URL that selects the page's title, such as `"loyalty"`. */
  readonly type = input<string>();
  protected readonly title = computed(() => {
    const type = this.type() ?? 'following';
    const key = titles.get(type);
    return key ? translate(key) : titleCase(type);
  });

  protected readonly isSignedIn = slot(this.store.key$('authenticated'));
  private readonly follows = slot(this.store.list$('userPlaces'));
  private readonly allCategories = toSignal(this.categories.allCategories$);
  /**
   * Ids of the rows whose venue or promoter the user has just unfollowed. The list hides these rows at once, before the
   * backend has saved the change.
   */
  private readonly leaving = signal<string[]>([]);

  private readonly listed = computed(() => {
    this.allCategories(); // Update when the categories load: a venue without a picture shows its category's.
    const follows = (this.follows()?.items ?? []).filter(({ id }) => !this.leaving().includes(id!));
    return shownFollows(follows, (category) => this.categories.getCategoryImage(category));
  });
  protected readonly list = computed(() => {
    const follows = this.follows();
    return follows && { ...follows, items: this.listed() };
  });
  protected readonly canSearch = computed(() => this.listed().length > maxFollowsWithoutSearch);
  protected readonly term = signal('');
  protected readonly found = computed(() =>
    this.canSearch() ? followsWith(this.term(), this.listed()) : this.listed(),
  );

  protected readonly view = signal<View>('GRID');

  constructor() {
    void preferences.get('subsView').then((view) => view === 'ROW' && this.view.set(view));
    void this.read();
  }

  protected ionViewWillEnter(): void {
    this.store.capCounter('subscriptions', 0);
  }

  /** Clears the badge again: the user has seen the news posts that arrived while the page was open. */
  protected ionViewWillLeave(): void {
    this.store.capCounter('subscriptions', 0);
  }

  protected setView(view: View): void {
    void this.taptics.selection();
    void preferences.set('subsView', view);
    this.view.set(view);
  }

  /** Loads the next page of the list, or retries the first page if that failed. */
  protected loadMore(): void {
    void this.users.getUserSubscriptions(!!this.follows()?.nextToken);
  }

  protected open({ id }: ShownFollow): void {
    void this.navigation.navigateForward(['/subscriptions', id]);
  }

  /** Whether the user has unfollowed the row's venue or promoter. False if only the search hides the row. */
  protected isGone({ id }: ShownFollow): boolean {
    return !this.listed().some((follow) => follow.id === id);
  }

  protected async unfollow({ id, target }: ShownFollow): Promise<void> {
    if (this.leaving().includes(id) || !(await this.subscriptions.isEndWanted(target))) return;
    this.leaving.update((ids) => [...ids, id]);
    const isEnded = await firstValueFrom(this.subscriptions.removeFromFavorites(target, true));
    if (!isEnded) void this.feedback.showToast(translate('TOAST.ERRORS.unfollow'), { duration: 4000 });
    this.leaving.update((ids) => ids.filter((other) => other !== id));
  }

  protected explain(): void {
    void this.feedback.openModal('card-link-tut-modal');
  }

  private async read(): Promise<void> {
    await showSavedList(this.store, 'userPlaces', ownFollows.listed!);
    await this.users.getUserSubscriptions();
  }
}
