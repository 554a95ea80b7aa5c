import { DestroyRef, Injectable, computed, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { type ErrorType, isFailure } from 'app/api/error-type';
import { firstNotNull } from 'app/core/first-not-null';
import { inCallOrder } from 'app/core/in-call-order';
import { injectTranslate } from 'app/core/language/translate';
import { injectRetry } from 'app/core/network/retry';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { type DisplayedList, formatOwnList } from 'app/core/utils/helpers/lists';
import { ListPlacesService } from '../list-places.service';
import { membershipOf } from '../own-list';
import { UserPlacesListService } from '../user-places-list.service';

type Change = (list: DisplayedList) => DisplayedList;

/**
 * The list on the page. What is read and written goes in order, so that no answer takes back what has changed since it
 * was asked for.
 */
@Injectable()
export class ShownList {
  private readonly feedback = inject(FeedbackService);
  private readonly lists = inject(UserPlacesListService);
  private readonly places = inject(ListPlacesService);
  private readonly store = inject(StoreService);
  private readonly translate = injectTranslate();

  private readonly id: string = inject(ActivatedRoute).snapshot.params['id'];
  private readonly inOrder = inCallOrder();

  /** The list as the backend knows it; null when there is no such list. */
  private readonly saved = signal<DisplayedList | null | undefined>(this.known());
  private readonly unsaved = signal<Change[]>([]);
  readonly list = computed(() => {
    const saved = this.saved();
    return saved && this.unsaved().reduce((list, change) => change(list), saved);
  });
  /** Why the list couldn't be read the last time. */
  readonly failure = signal<ErrorType | null>(null);
  readonly nextPageFailure = signal<ErrorType | null>(null);

  readonly user = slot(this.store.object$('currentUser'));
  private readonly memberships = slot(this.store.list$('userPlacesLists'));
  readonly isCreator = computed(() => !!this.user() && this.list()?.userId === this.user()?.id);
  /** Members change the list, others look at it. */
  readonly isMember = computed(() => {
    const [list, userId] = [this.list(), this.user()?.id];
    if (!list || !userId) return false;
    const isListed = list.users?.items.some(({ user }) => user?.id === userId);
    return isListed || !!this.memberships()?.items.some(({ listId }) => listId === this.id);
  });

  private readonly retryLater = injectRetry(() => this.read());

  constructor() {
    inject(DestroyRef).onDestroy(() => {
      if (this.store.getObject('currentList')?.id === this.id) this.store.setObject('currentList', null);
    });
  }

  read(): Promise<void> {
    return this.inOrder(async () => {
      // How the request is signed depends on whether somebody is signed in.
      await firstNotNull(this.store.key$('authenticated'));
      const answer = await this.lists.getListById(this.id, this.saved()?.collectionLink?.items.length);
      this.failure.set(isFailure(answer) ? answer : null);
      if (isFailure(answer)) this.retryLater();
      else if (answer) this.keep(answer);
      else this.saved.set(null);
    });
  }

  loadMore(): Promise<void> {
    return this.inOrder(async () => {
      const list = this.saved();
      if (!list?.collectionLink?.nextToken) return;
      const answer = await this.places.fetchUserListEntities(list);
      this.nextPageFailure.set(isFailure(answer) ? answer : null);
      if (!isFailure(answer)) this.keep(answer);
    });
  }

  async readToTheEnd(): Promise<void> {
    do await this.loadMore();
    while (this.saved()?.collectionLink?.nextToken && !this.nextPageFailure());
  }

  /** Shows a change at once. What can't be saved is taken back, and the user hears of it. */
  async save(change: Change, write: (changed: DisplayedList) => Promise<boolean>): Promise<boolean> {
    this.unsaved.update((changes) => [...changes, change]);
    const isSaved = await this.follow(async (list) => {
      const changed = change(list);
      return (await write(changed)) && changed;
    });
    this.unsaved.update((changes) => changes.filter((other) => other !== change));
    if (!isSaved) {
      void this.feedback.showToast(this.translate('TOAST.ERRORS.changeList'), { duration: 2500 });
      // A part may have been saved, or only the answer got lost.
      await this.read();
    }
    return isSaved;
  }

  /** Shows what some work has made of the list, if it has worked. */
  follow(work: (list: DisplayedList) => Promise<DisplayedList | false | null>): Promise<boolean> {
    return this.inOrder(async () => {
      const list = this.saved();
      const changed = list && (await work(list));
      if (changed) this.keep(changed);
      return !!changed;
    });
  }

  private keep(list: DisplayedList): void {
    this.saved.set(list);
    this.places.updateListInStore(list);
  }

  /** What the app knows of the list until it has been read. */
  private known(): DisplayedList | undefined {
    const opened = this.store.getObject('currentList');
    const known = opened?.id === this.id ? opened : membershipOf(this.store, this.id)?.list;
    return known ? formatOwnList(known) : undefined;
  }
}
