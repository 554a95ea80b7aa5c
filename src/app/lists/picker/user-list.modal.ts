/*
 * Shows the user's lists from the store, and turns taps into calls of the list services. The rows
 * are computed from the store's page of memberships, so they follow its changes. Creating,
 * deleting and adding run through `once`, which admits one action at a time and closes the modal
 * if the action has an answer. Within it, `beneathOverlay` covers the slow part only, after any
 * question to the user. Opening a list goes its own way, since the modal must close before the
 * navigation.
 */
import { Component, computed, inject, input } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { Entity } from 'app/api/models/entity';
import type { UserWishListLink } from 'app/api/models/place-collection';
import { MyThings } from 'app/auth/my-things.component';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { translate } from 'app/core/language/texts';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { type DisplayedList, formatOwnList } from 'app/core/utils/helpers/lists';
import { injectReading } from 'app/shared/lists/reading';
import { RemovableRow } from 'app/shared/lists/removable-row.component';
import { placeholderPicture } from 'app/shared/media/media-address';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { injectSending } from 'app/shared/sending';
import { SharedModule } from 'app/shared/shared.module';
import { EmojiStateComponent } from 'app/shared/states/emoji-state.component';
import { counted } from '../counted';
import { PlacesInListsService } from '../places-in-lists.service';
import { UserPlacesListService } from '../user-places-list.service';

/**
 * A list with this many places counts as full: 19 places leave room for one more, 20 don't.
 */
const mostPlaces = 20;

/**
 * Shows the user's lists. If `entity` is given, a tap on a list adds this venue to the list, and the modal's result is
 * whether the venue was added. Otherwise the user can open or delete lists.
 */
@Component({
  selector: 'user-list-modal',
  imports: [SharedModule, EmojiStateComponent, ModalHeader, MyThings, RemovableRow],
  templateUrl: './user-list.modal.html',
  styleUrls: [
    '../../shared/lists/heading.scss',
    '../../shared/lists/row.scss',
    '../../shared/lists/removal.scss',
    './user-list.modal.scss',
  ],
})
export class UserListModalComponent {
  private readonly analytics = inject(AnalyticsService);
  private readonly feedback = inject(FeedbackService);
  private readonly lists = inject(UserPlacesListService);
  private readonly navigation = inject(NavController);
  private readonly places = inject(PlacesInListsService);
  private readonly store = inject(StoreService);
  private readonly sending = injectSending();

  /** The venue to add to a list. */
  readonly entity = input<Entity>();

  protected readonly page = slot(this.store.list$('userPlacesLists'));
  protected readonly rows = computed(
    () =>
      this.page()?.items.map((link) => {
        // Counts all loaded places, even those whose venue was deleted, which `venueCount` leaves
        // out.
        const count = link.list?.collectionLink?.items.length ?? 0;
        // The assertion relies on links without a list having been left out, as `listed` in
        // `ownLists` does.
        return { link, list: formatOwnList(link.list!), count, isFull: count >= mostPlaces };
      }) ?? [],
  );
  protected readonly counted = counted;
  protected readonly placeholder = placeholderPicture();
  private readonly read = injectReading(() => this.lists.fetchUserLists());

  constructor() {
    // Lists that are already in the store show at once, without waiting for this.
    void this.read();
  }

  /** Loads the next page of lists. If the first page has failed to load, loads that page again. */
  protected loadMore(): void {
    void (this.page()?.nextToken ? this.lists.fetchUserLists(true) : this.read());
  }

  protected choose(list: DisplayedList): void {
    const venue = this.entity();
    void (venue ? this.addToList(list, venue) : this.goToList(list));
  }

  protected createNewList(): Promise<void> {
    return this.once(async () => {
      const title = await this.lists.createListPrompt();
      // Without a title there is nothing to create, and undefined keeps the modal open.
      if (!title) return undefined;
      const isCreated = await this.beneathOverlay(() => this.lists.createList(title, this.entity()));
      this.count('Create List');
      // With a venue, the modal closes and tells whether the list was created. Without one,
      // success gives undefined, so the modal stays open to show the new list, while a failure
      // closes it with false.
      return isCreated && !this.entity() ? undefined : isCreated;
    });
  }

  protected removeList({ list }: UserWishListLink): Promise<void> {
    return this.once(async () => {
      // Asks for confirmation before the overlay appears, so the overlay can't cover the question.
      if (await this.lists.isDeletionWanted(list!)) await this.beneathOverlay(() => this.lists.deleteList(list!));
      // Undefined whether or not the list was deleted, so the user can go on with the other lists.
      return undefined;
    });
  }

  private addToList(list: DisplayedList, venue: Entity): Promise<void> {
    return this.once(async () => {
      const entry = await this.beneathOverlay(() => this.places.addToList(list, venue));
      this.count('Added To List');
      // A missing entry becomes false rather than undefined, so the modal also closes if the venue
      // wasn't added.
      return !!entry;
    });
  }

  private async goToList(list: DisplayedList): Promise<void> {
    // Set before the navigation, so the list is in the store by the time its page opens.
    this.store.setObject('currentList', list);
    // Goes to the list only if the modal has really closed. No answer is given, since no venue was
    // to be added.
    if (await this.sending.close()) await this.navigation.navigateForward(['user-saved-places', list.id]);
  }

  /**
   * Runs `work`, unless an earlier action is still running. Then closes the modal with the result of `work`. If the
   * result is undefined, the modal stays open.
   */
  private async once(work: () => Promise<boolean | undefined>): Promise<void> {
    const answer = await this.sending.send(work);
    // Compares with undefined because false is an answer too. A check for a truthy value would
    // leave the modal open after a failure.
    if (answer !== undefined) await this.sending.close(answer);
  }

  private beneathOverlay<T>(work: () => Promise<T>): Promise<T> {
    return this.feedback.whileLoading(translate('COMMON.justAMoment'), work);
  }

  private count(action: string): void {
    this.analytics.trackEvent('App Feature Used', { feature: 'Wishlist', action });
  }
}
