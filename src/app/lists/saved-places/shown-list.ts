import { DestroyRef, Injectable, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { type ErrorType, isFailure } from 'app/api/error-type';
import { withTimeout } from 'app/api/reach';
import type { ChangeSource } from 'app/auth/collections/user-collections.service';
import { firstNotNull } from 'app/core/first-not-null';
import { translate } from 'app/core/language/texts';
import { injectRetry } from 'app/core/network/retry';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { type DisplayedList, formatOwnList } from 'app/core/utils/helpers/lists';
import { find } from 'rxjs';
import { isMemberOf, membershipOf, wasPublic, withOwnChange } from '../own-list';
import { PlacesInListsService } from '../places-in-lists.service';
import { UserPlacesListService } from '../user-places-list.service';
import { type Change, OpenLists } from './open-lists.service';

/** The state of the list on the page. Loads the list and saves its changes. */
@Injectable()
export class ShownList {
  private readonly destroyRef = inject(DestroyRef);
  private readonly feedback = inject(FeedbackService);
  private readonly lists = inject(UserPlacesListService);
  private readonly places = inject(PlacesInListsService);
  private readonly store = inject(StoreService);

  private readonly route = inject(ActivatedRoute);
  private readonly id: string = this.route.snapshot.params['id'];
  private readonly opened = inject(OpenLists).of(this.id);
  private readonly saved = this.opened.saved;
  private readonly unsaved = this.opened.unsaved;
  private readonly inOrder = this.opened.inOrder;
  readonly description = this.opened.description;
  /** Whether some of the visible changes are still being saved. */
  readonly isChanging = computed(() => this.unsaved().length > 0);
  private readonly latest = computed(() => {
    const saved = this.saved();
    return saved && this.unsaved().reduce((list, change) => change(list), saved);
  });
  /**
   * The list with all changes, including unsaved ones. Null if the list doesn't exist or is hidden from this user.
   * Undefined until the list has loaded.
   */
  readonly list = computed(() => (this.isWithheld() ? null : this.latest()));
  /** The error of the latest attempt to load the list; null if that attempt was successful. */
  readonly failure = signal<ErrorType | null>(null);
  /** Whether the latest attempt to load the list is over. Until then, the page may show an old copy. */
  readonly isRead = signal(false);
  readonly nextPageFailure = signal<ErrorType | null>(null);

  readonly user = slot(this.store.object$('currentUser'));
  private readonly isSignedIn = slot(this.store.key$('authenticated'));
  /**
   * Whether an invitation link has opened the page. Stays true until the page is closed, although the invitation is
   * soon removed from the URL.
   */
  private readonly isInvited = toSignal(this.route.queryParams.pipe(find(({ invite }) => !!invite)));
  private readonly memberships = slot(this.store.list$('userPlacesLists'));
  readonly isCreator = computed(() => !!this.user() && this.latest()?.userId === this.user()?.id);
  /** Whether the user is a member of the list. Members can change the list, all other users can only view it. */
  readonly isMember = computed(() => {
    const list = this.latest();
    return !!list && isMemberOf(list, this.user()?.id, this.memberships());
  });
  /** Whether the list is hidden: it is no longer public, and the user is neither its creator, a member nor invited. */
  readonly isWithheld = computed(() => {
    const list = this.latest();
    const isKnown = this.isSignedIn() === false || !!this.user();
    return !!list && wasPublic(list) && isKnown && !this.isCreator() && !this.isMember() && !this.isInvited();
  });

  private readonly retryLater = injectRetry(() => this.read());

  constructor() {
    // If the user has opened this list before, it is still in memory. Show that version only while changes to it are
    // being saved: otherwise it may be stale.
    this.saved.update((saved) => this.known() ?? (this.unsaved().length ? saved : undefined));
    this.destroyRef.onDestroy(() => {
      if (this.store.getObject('currentList')?.id === this.id) this.store.setObject('currentList', null);
    });
  }

  read(): Promise<void> {
    this.isRead.set(false);
    return this.inOrder(async () => {
      // If the page was closed meanwhile, don't load the list: it is loaded when the user opens it again.
      if (this.destroyRef.destroyed) return;
      // Wait until it is known whether the user is signed in, since guests' requests need other credentials.
      await firstNotNull(this.store.key$('authenticated'));
      const answer = await this.ask();
      this.failure.set(isFailure(answer) ? answer : null);
      if (isFailure(answer)) this.retryLater();
      else if (answer) this.saveList(answer, 'read');
      else this.saved.set(null);
      this.isRead.set(true);
    });
  }

  loadMore(): Promise<void> {
    return this.inOrder(async () => {
      const list = this.saved();
      if (!list?.collectionLink?.nextToken) return;
      const answer = await this.places.fetchUserListEntities(list);
      this.nextPageFailure.set(isFailure(answer) ? answer : null);
      if (!isFailure(answer)) this.saveList(answer, 'read');
    });
  }

  /**
   * Loads friends' changes to the list. If there is no response within `longest` milliseconds, the list stays as it is.
   */
  refresh(longest: number): Promise<void> {
    return this.inOrder(async () => {
      const list = await withTimeout(() => this.ask(), longest).catch(() => null);
      if (list && !isFailure(list)) this.saveList(list, 'read');
    });
  }

  /** Loads all places of the list, with the latest changes by friends. */
  async readToTheEnd(): Promise<void> {
    await this.refresh(3000);
    do await this.loadMore();
    while (this.saved()?.collectionLink?.nextToken && !this.nextPageFailure());
  }

  /**
   * Shows a change at once, and saves it with `write`. If this fails, undoes the change and shows a toast. `isQuiet`
   * can suppress the toast.
   */
  async save(
    change: Change,
    /** Returns the saved list, or true if it is the same as `changed`. Returns false after a failure. */
    write: (changed: DisplayedList) => Promise<DisplayedList | boolean>,
    isQuiet = () => false,
  ): Promise<boolean> {
    this.unsaved.update((changes) => [...changes, change]);
    const isSaved = await this.follow(async (list) => {
      const changed = change(list);
      const written = await write(changed);
      return written === true ? changed : written;
    });
    this.unsaved.update((changes) => changes.filter((other) => other !== change));
    if (!isSaved) {
      if (!isQuiet()) void this.feedback.showToast(translate('TOAST.ERRORS.changeList'), { duration: 2500 });
      // Saving has failed, but the backend may have saved the change nevertheless, or a part of it: load the list
      // again.
      await this.read();
    }
    return isSaved;
  }

  /**
   * Runs `work` on the saved list, and shows the list that `work` returns. Resolves to false if `work` returns no list.
   */
  follow(work: (list: DisplayedList) => Promise<DisplayedList | false | null>): Promise<boolean> {
    return this.inOrder(async () => {
      const list = this.saved();
      const changed = list && (await work(list));
      if (!changed) return false;
      this.opened.ownChanges.add((read) => read && withOwnChange(read, list, changed));
      this.saveList(changed);
      return true;
    });
  }

  private async ask(): Promise<DisplayedList | null | ErrorType> {
    const withOwn = this.opened.ownChanges.latest();
    const list = await this.lists.getListById(this.id, this.saved()?.collectionLink?.items.length);
    return isFailure(list) ? list : withOwn(list);
  }

  private saveList(list: DisplayedList, source?: ChangeSource): void {
    this.saved.set(list);
    this.places.updateListInStore(list, source);
  }

  /**
   * The list to show while the latest version is loading. It comes from the user's own lists or, if it isn't there,
   * from the previous page.
   */
  private known(): DisplayedList | undefined {
    const opened = this.store.getObject('currentList');
    const known = membershipOf(this.store, this.id)?.list ?? (opened?.id === this.id ? opened : null);
    return known ? formatOwnList(known) : undefined;
  }
}
