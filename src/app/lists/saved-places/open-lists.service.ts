import { Injectable, type WritableSignal, signal } from '@angular/core';
import { OwnChanges } from 'app/api/own-changes';
import { inCallOrder } from 'app/core/in-call-order';
import type { DisplayedList } from 'app/core/utils/helpers/lists';
import { injectUnsent } from 'app/shared/unsent';
import { SharedText, type UnsavedText } from './shared-text';

export type Change = (list: DisplayedList) => DisplayedList;

/**
 * What goes on with the lists that were opened. It belongs to each list, not to its page: whoever leaves a page and
 * opens the list again finds the changes that are still on their way.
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
  /** The list as the backend knows it; null when there is no such list. */
  saved: signal<DisplayedList | null | undefined>(undefined),
  unsaved: signal<Change[]>([]),
  /** Null stands for a list that the backend doesn't know yet. */
  ownChanges: new OwnChanges<DisplayedList | null>(),
  /** No answer may take back what has changed since it was asked for. */
  inOrder: inCallOrder(),
  description: new SharedText(description),
});
