/*
 * Switches between two lists from the store, the user's own and the saved ones, and starts the
 * actions on their rows. The services write what they load into the store, and the slots pass it
 * on to the template, so no method here copies results into the page. Entering the page or pulling
 * to refresh reads both lists, while loading more concerns only the one in view.
 */
import { Component, computed, inject, signal } from '@angular/core';
import type { RefresherCustomEvent, SegmentCustomEvent } from '@ionic/angular';
import { NavController } from '@ionic/angular/nav-controller';
import type { PlaceCollection, UserSavedItem } from 'app/api/models/place-collection';
import { MyThings } from 'app/auth/my-things.component';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { translate } from 'app/core/language/texts';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { injectReading } from 'app/shared/lists/reading';
import { injectRemovalOverlay } from 'app/shared/lists/removal-overlay';
import { LargeTitle } from 'app/shared/page/large-title.component';
import { SharedModule } from 'app/shared/shared.module';
import { EmptyStateComponent } from 'app/shared/states/empty-state.component';
import { UserPlacesListService } from '../user-places-list.service';
import { OwnListRow } from './own-list-row.component';
import { SavedItemsService } from './saved-items.service';
import { SavedListRow } from './saved-list-row.component';

type View = 'own' | 'saved';

/** Shows the user's own lists, and the lists by other users that the user has saved. */
@Component({
  selector: 'saved-items',
  imports: [SharedModule, EmptyStateComponent, LargeTitle, MyThings, OwnListRow, SavedListRow],
  templateUrl: './saved-items.page.html',
  styleUrls: ['../../shared/lists/removal.scss', '../../shared/page/large-title.scss'],
})
export class SavedItemsPage {
  private readonly analytics = inject(AnalyticsService);
  private readonly feedback = inject(FeedbackService);
  private readonly lists = inject(UserPlacesListService);
  private readonly navigation = inject(NavController);
  private readonly savedItems = inject(SavedItemsService);
  private readonly store = inject(StoreService);

  protected readonly isSignedIn = slot(this.store.key$('authenticated'));
  protected readonly user = slot(this.store.object$('currentUser'));
  protected readonly ownLists = slot(this.store.list$('userPlacesLists'));
  protected readonly savedLists = slot(this.store.list$('saved-items'));

  protected readonly currentView = signal<View>('own');
  /**
   * Follows both the chosen view and the store. It is undefined or null as long as the store has
   * no such list.
   */
  protected readonly shown = computed(() => (this.currentView() === 'own' ? this.ownLists() : this.savedLists()));

  /**
   * Reads both lists whichever is in view, so changing the segment needs no request.
   */
  private readonly read = injectReading(() =>
    Promise.all([this.lists.fetchUserLists(), this.savedItems.getUserSavedItems()]),
  );
  private readonly removal = injectRemovalOverlay('COMMON.justAMoment');
  /**
   * True from the tap until the prompt is closed and the new list is created, so a second tap
   * can't open another prompt.
   */
  private isCreating = false;

  /**
   * Ionic keeps pages alive in its stack and calls this on every entry, also on the way back from
   * a list, when `ngOnInit` wouldn't run again.
   */
  protected ionViewWillEnter(): void {
    void this.read();
  }

  protected segmentChanged({ detail }: SegmentCustomEvent): void {
    this.currentView.set(detail.value as View);
  }

  protected async refresh({ target }: RefresherCustomEvent): Promise<void> {
    await this.read();
    // The refresher keeps spinning until it is told that the reading has ended.
    await target.complete();
  }

  /** Loads the next page of lists. If the first page has failed to load, loads that page again. */
  protected loadMore(): void {
    const nextPage = !!this.shown()?.nextToken;
    if (this.currentView() === 'own') void this.lists.fetchUserLists(nextPage);
    else void this.savedItems.getUserSavedItems(nextPage);
  }

  protected async createNewList(): Promise<void> {
    if (this.isCreating) return;
    this.isCreating = true;
    const title = await this.lists.createListPrompt();
    // A cancelled or empty prompt creates nothing.
    if (title) await this.create(title);
    this.isCreating = false;
  }

  protected goToList(list: PlaceCollection): void {
    // Set before navigating, so that the list is already in the store when its page opens.
    this.store.setObject('currentList', list);
    void this.navigation.navigateForward(['/user-saved-places', list.id]);
  }

  protected removeList(list: PlaceCollection): Promise<void> {
    return this.removal(
      () => this.lists.deleteList(list),
      () => this.lists.isDeletionWanted(list),
    );
  }

  protected findLists(): void {
    void this.navigation.navigateForward('/zodavur');
  }

  protected async onListAction(item: UserSavedItem): Promise<void> {
    // The modal needs the id of the list. The entry's own `id` combines user and list, as in
    // `ann#bars`, and is what `deleteSavedItem` uses.
    const properties = { id: item.itemId!, isModal: true };
    const answer = await this.feedback.openModal('influencer-saved-places', properties);
    // Any other answer, such as that of a modal that was just closed, leaves the entry alone.
    if (answer !== 'DELETED') return;
    this.presentListDeletedAlert();
    // Not awaited, because the alert doesn't depend on it. If the removal fails, the service shows
    // a toast.
    void this.savedItems.deleteSavedItem(item);
  }

  /**
   * Removes only the user's entry. The list itself belongs to somebody else and stays, unlike in
   * `removeList`.
   */
  protected removeSavedList(item: UserSavedItem): Promise<void> {
    return this.removal(() => this.savedItems.deleteSavedItem(item));
  }

  private presentListDeletedAlert(): void {
    const [title, message] = ['deleted', 'deletedMessage'].map((key) => translate(`SAVED_LISTS.${key}`));
    void this.feedback.showAlert(title, message, translate('COMMON.okayButton'));
  }

  private async create(title: string): Promise<void> {
    const isCreated = await this.feedback.whileLoading(translate('COMMON.justAMoment'), () =>
      this.lists.createList(title),
    );
    if (!isCreated) return;
    // The button may have been tapped in the view of saved lists, where the new list wouldn't be
    // visible.
    this.currentView.set('own');
    this.analytics.trackEvent('App Feature Used', { feature: 'Wishlist', action: 'Create List' });
  }
}
