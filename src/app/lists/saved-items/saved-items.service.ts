import { Injectable, inject, signal } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { createUserSavedItemMutation, deleteUserSavedItemMutation } from 'app/api/documents/saved-items';
import { isFailure } from 'app/api/error-type';
import type { UserSavedItem } from 'app/api/models/place-collection';
import { UserCollectionsService } from 'app/auth/collections/user-collections.service';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import type { DisplayedList } from 'app/core/utils/helpers/lists';
import { UsageService } from 'app/core/utils/usage.service';
import { savedLists } from './saved-lists';

/** Manages the lists by other users that the signed-in user has saved. They are in the store list `saved-items`. */
@Injectable({ providedIn: 'root' })
export class SavedItemsService extends ApiService {
  private readonly collections = inject(UserCollectionsService);
  private readonly feedback = inject(FeedbackService);
  private readonly store = inject(StoreService);
  private readonly usage = inject(UsageService);

  /**
   * The lists that are being saved (true) or removed (false) at the moment, by id. Their bookmark buttons already show
   * the new state.
   */
  readonly wanted = signal<Record<string, boolean | undefined>>({});

  private readingAll?: Promise<void>;

  /** Loads the saved lists again, or their next page. */
  async getUserSavedItems(nextPage = false): Promise<void> {
    await this.collections.read(savedLists, nextPage);
  }

  /** Whether the user has saved the list. Loads all saved lists first. */
  async isSavedToSavedItems(listId: string): Promise<boolean> {
    this.readingAll ??= this.readToTheEnd().finally(() => (this.readingAll = undefined));
    await this.readingAll;
    return !!this.store.getList('saved-items')?.items.some(({ itemId }) => itemId === listId);
  }

  /**
   * Saves a list, and counts that unless it was already saved. Resolves to whether it is saved now. The user's own lists
   * can't be saved.
   */
  async saveItemToSavedItems(list: DisplayedList): Promise<boolean> {
    const userId = this.store.getObject('currentUser')?.id;
    if (!userId || this.isOwn(list, translate('SAVED_LISTS.cannotSave'))) return false;
    if (await this.isSavedToSavedItems(list.id!)) return true;
    const { id: itemId, title, user } = list;
    const input = {
      id: `${userId}#${itemId}`,
      type: 'list',
      title,
      itemId,
      authorId: user?.id ?? null,
      author: user?.social?.instagram || (user?.firstName ?? null),
      userId,
    };
    const saved = await this.createOnce(createUserSavedItemMutation, input);
    if (isFailure(saved)) return this.showFailure();
    void this.feedback.showToast(translate('SAVED_LISTS.nowSaved'), { duration: 2000 });
    this.collections.add(savedLists, saved);
    this.usage.addCountToItem(itemId!, 'saved', 1, 'PlaceCollection');
    return true;
  }

  /**
   * Removes a list from the saved lists, and shows a toast with the outcome. Resolves to whether the list was removed.
   */
  async removeListFromSavedItems(list: DisplayedList): Promise<boolean> {
    if (this.isOwn(list, translate('SAVED_LISTS.cannotUnsave'))) return false;
    if (!(await this.remove(`${this.store.getObject('currentUser')?.id}#${list.id}`))) return this.showFailure();
    this.usage.addCountToItem(list.id!, 'saved', -1, 'PlaceCollection');
    void this.feedback.showToast(translate('SAVED_LISTS.nowUnsaved'), { duration: 2000 });
    return true;
  }

  /** Removes an entry from the saved lists. Unlike `removeListFromSavedItems`, shows a toast only if this fails. */
  async deleteSavedItem({ id }: UserSavedItem): Promise<boolean> {
    const isRemoved = await this.remove(id!);
    if (!isRemoved) {
      void this.feedback.showToast(translate('WISH_LIST.deleteError'), { duration: 2000 });
    }
    return isRemoved;
  }

  private async readToTheEnd(): Promise<void> {
    const before = this.store.getList('saved-items');
    if (before && !before.nextToken && !before.error) return;
    await this.getUserSavedItems(!!before?.nextToken);
    const nextToken = this.store.getList('saved-items')?.nextToken;
    if (nextToken && nextToken !== before?.nextToken) await this.readToTheEnd();
  }

  private showFailure(): false {
    void this.feedback.showToast(translate('TOAST.ERRORS.changeList'), { duration: 2500 });
    return false;
  }

  private async remove(id: string): Promise<boolean> {
    if (isFailure(await this.deleteOnce(deleteUserSavedItemMutation, id))) return false;
    this.collections.remove(savedLists, { id });
    return true;
  }

  private isOwn({ userId }: DisplayedList, header: string): boolean {
    if (userId !== this.store.getObject('currentUser')?.id) return false;
    void this.feedback.showToast(translate('SAVED_LISTS.isOwn'), { duration: 2000, header });
    return true;
  }
}
