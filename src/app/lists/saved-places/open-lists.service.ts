import { Injectable, type WritableSignal, signal } from '@angular/core';
import { OwnChanges } from 'app/api/own-changes';
import { inCallOrder } from 'app/core/in-call-order';
import type { DisplayedList } from 'app/core/utils/helpers/lists';
import { injectUnsent } from 'app/shared/unsent';
import { SharedText, type UnsavedText } from './shared-text';

export type Change = (list: DisplayedList) => DisplayedList;

/**
 * The state of each list that was opened, such as changes that are still being saved. This state outlives the list's
 * page: a user who leaves the page and opens the list again still sees the changes.
 */
@Injectable({ providedIn: 'root' })
export class OpenLists {
  private readonly lists = new Map<string, ReturnType<typeof newlyOpened>>();
  private readonly unsent = injectUnsent();

  of(id: string) {
    const list = this.lists.get(id) ?? newlyOpened(this.unsent.of(`description of the list ${id}`, null));
    this.lists.set(id, list);
    return list;
  }
}

const newlyOpened = (description: WritableSignal<UnsavedText | null>) => ({
  /** The list as saved at the backend. Null if it doesn't exist, undefined if it hasn't loaded yet. */
  saved: signal<DisplayedList | null | undefined>(undefined),
  unsaved: signal<Change[]>([]),
  /**
   * The user's latest changes. The app applies them again to each response, because the backend may still return the
   * old list for a while, or null for a new list.
   */
  ownChanges: new OwnChanges<DisplayedList | null>(),
  /** Runs requests one after the other, so that no stale response overwrites a newer change. */
  inOrder: inCallOrder(),
  description: new SharedText(description),
});
