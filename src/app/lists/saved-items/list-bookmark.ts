import { computed, effect, inject, untracked } from '@angular/core';
import { translate } from 'app/core/language/texts';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import type { DisplayedList } from 'app/core/utils/helpers/lists';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import { SavedItemsService } from './saved-items.service';

/**
 * The bookmark button of another user's list: `bookmark = injectListBookmark(this.list)`. Call `toggle()` on a tap, to
 * save the list or to remove it from the saved lists. A guest has to sign in first. `saved()` changes at once, and
 * changes back if the request fails or the guest doesn't sign in.
 */
export function injectListBookmark(list: () => DisplayedList | null | undefined) {
  const feedback = inject(FeedbackService);
  const savedItems = inject(SavedItemsService);
  const signInFirst = inject(SignInFirstService);
  const store = inject(StoreService);

  const items = slot(store.list$('saved-items'));
  const user = slot(store.object$('currentUser'));
  const userId = computed(() => user()?.id);
  const id = computed(() => list()?.id);
  const saved = computed(() => savedItems.wanted()[id()!] ?? !!items()?.items.some(({ itemId }) => itemId === id()));

  effect(() => {
    const listId = id();
    if (listId && userId()) untracked(() => void savedItems.isSavedToSavedItems(listId));
  });

  async function toggle(): Promise<void> {
    const shown = list();
    if (!shown || savedItems.wanted()[shown.id!] !== undefined) return;
    const toBeSaved = !saved();
    const want = (isSaved?: boolean) => savedItems.wanted.update((all) => ({ ...all, [shown.id!]: isSaved }));
    want(toBeSaved);
    const isDone =
      (await signInFirst.ask(undefined, location.pathname)) &&
      (await (toBeSaved ? savedItems.saveItemToSavedItems(shown) : savedItems.removeListFromSavedItems(shown)));
    if (isDone) {
      const message = translate(toBeSaved ? 'SAVED_LISTS.saved' : 'SAVED_LISTS.removed');
      void feedback.showToast(message, { duration: 2000 });
    }
    want();
  }

  return { saved, toggle };
}
