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

/** The list on the page. */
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
  /** Some of what it shows is still on its way to the backend. */
  readonly isChanging = computed(() => this.unsaved().length > 0);
  private readonly latest = computed(() => {
    const saved = this.saved();
    return saved && this.unsaved().reduce((list, change) => change(list), saved);
  });
  /** Null when there is no such list, or not for this user. */
  readonly list = computed(() => (this.isWithheld() ? null : this.latest()));
  /** Why the list couldn't be read the last time. */
  readonly failure = signal<ErrorType | null>(null);
  readonly nextPageFailure = signal<ErrorType | null>(null);

  readonly user = slot(this.store.object$('currentUser'));
  private readonly isSignedIn = slot(this.store.key$('authenticated'));
  /** For the whole visit: the address doesn't hold the invitation for long. */
  private readonly isInvited = toSignal(this.route.queryParams.pipe(find(({ invite }) => !!invite)));
  private readonly memberships = slot(this.store.list$('userPlacesLists'));
  readonly isCreator = computed(() => !!this.user() && this.latest()?.userId === this.user()?.id);
  /** Members change the list, others look at it. */
  readonly isMember = computed(() => {
    const list = this.latest();
    return !!list && isMemberOf(list, this.user()?.id, this.memberships());
  });
  /** The list has gone out of public, and nobody has invited the user to it. */
  readonly isWithheld = computed(() => {
    const list = this.latest();
    const isKnown = this.isSignedIn() === false || !!this.user();
    return !!list && wasPublic(list) && isKnown && !this.isCreator() && !this.isMember() && !this.isInvited();
  });

  private readonly retryLater = injectRetry(() => this.read());

  constructor() {
    // What an earlier page has read counts only as long as its changes are under way.
    this.saved.update((saved) => this.known() ?? (this.unsaved().length ? saved : undefined));
    this.destroyRef.onDestroy(() => {
      if (this.store.getObject('currentList')?.id === this.id) this.store.setObject('currentList', null);
    });
  }

  read(): Promise<void> {
    return this.inOrder(async () => {
      // Its next page reads the list for itself.
      if (this.destroyRef.destroyed) return;
      // How the request is signed depends on whether somebody is signed in.
      await firstNotNull(this.store.key$('authenticated'));
      const answer = await this.ask();
      this.failure.set(isFailure(answer) ? answer : null);
      if (isFailure(answer)) this.retryLater();
      else if (answer) this.saveList(answer, 'read');
      else this.saved.set(null);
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

  /** Reads what friends have changed. If that takes longer, in ms, the user goes on with the list that is known. */
  refresh(longest: number): Promise<void> {
    return this.inOrder(async () => {
      const list = await withTimeout(() => this.ask(), longest).catch(() => null);
      if (list && !isFailure(list)) this.saveList(list, 'read');
    });
  }

  /** The whole list, as friends have left it. */
  async readToTheEnd(): Promise<void> {
    await this.refresh(3000);
    do await this.loadMore();
    while (this.saved()?.collectionLink?.nextToken && !this.nextPageFailure());
  }

  /**
   * Shows a change at once, and then what `write` answers with if that isn't just the changed list. What can't be saved
   * is taken back, and the user hears of it, also on another page, save when `isQuiet`.
   */
  async save(
    change: Change,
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

  /** What the app knows of the list until it has been read. The user's own lists follow what is saved. */
  private known(): DisplayedList | undefined {
    const opened = this.store.getObject('currentList');
    const known = membershipOf(this.store, this.id)?.list ?? (opened?.id === this.id ? opened : null);
    return known ? formatOwnList(known) : undefined;
  }
}
