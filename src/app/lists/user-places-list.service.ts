import { Injectable, type WritableSignal, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { backendEnv } from 'app/api/backend-env';
import {
  addUserToEntityListOwnersQuery,
  createPlaceCollectionMutation,
  createUserWishListLinkMutation,
  deleteUserWishListLinkMutation,
  getListCodeQuery,
  getListDescriptionQuery,
  getListQuery,
  updatePlaceCollectionMutation,
  userPlaceListByUsernameQuery,
} from 'app/api/documents/lists';
import { Drafts } from 'app/api/drafts';
import { RecordStatus } from 'app/api/enums/app-enums';
import { ErrorType, isFailure, orNull } from 'app/api/error-type';
import { readAnswer } from 'app/api/function-answer';
import type { Entity } from 'app/api/models/entity';
import type { PlaceCollection, PlaceCollectionEntity, UserWishListLink } from 'app/api/models/place-collection';
import type { User } from 'app/api/models/user';
import { OwnChanges, withOwnFields } from 'app/api/own-changes';
import { tryThreeTimes } from 'app/api/retries';
import { UserCollectionsService } from 'app/auth/collections/user-collections.service';
import { firstNotNull } from 'app/core/first-not-null';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { type DisplayedList, formatOwnList } from 'app/core/utils/helpers/lists';
import { uuidv4 } from 'app/core/utils/helpers/random';
import { titleCase } from 'app/core/utils/helpers/text';
import { injectTextPrompt } from 'app/core/utils/text-prompt';
import { injectUnsent } from 'app/shared/unsent';
import { InfluencerService } from './influencer/influencer.service';
import { listSlug } from './list-slug';
import { placesOf, withMembership, withPlace, withPlaces } from './own-list';
import { ownLists } from './own-lists';
import { PlacesInListsService, placesPage } from './places-in-lists.service';
import { OpenLists } from './saved-places/open-lists.service';

/** Condition for an update: the list's description is empty or was never set. */
const isUndescribed = { not: { description: { gt: '' } } };

/**
 * Loads and changes the lists of places that the user belongs to. The store list `userPlacesLists` contains the user's
 * memberships of these lists.
 */
@Injectable({ providedIn: 'root' })
export class UserPlacesListService extends ApiService {
  private readonly askForText = injectTextPrompt();
  private readonly collections = inject(UserCollectionsService);
  private readonly feedback = inject(FeedbackService);
  private readonly influencers = inject(InfluencerService);
  private readonly openLists = inject(OpenLists);
  private readonly places = inject(PlacesInListsService);
  private readonly store = inject(StoreService);
  private readonly drafts = new Drafts();
  private readonly unsent = injectUnsent();

  /** Loads the user's lists again, or their next page. */
  async fetchUserLists(nextPage = false): Promise<void> {
    await this.collections.read(ownLists, nextPage);
  }

  /**
   * Loads a list for its members, with its first page of places. `onView` is the number of places that are already
   * visible: if this is more than a page, loads that many. Returns null if the list doesn't exist or was deleted.
   */
  async getListById(id: string, onView = 0): Promise<DisplayedList | null | ErrorType> {
    const list = await this.ask(getListQuery, { id, limit: Math.max(onView, placesPage) });
    if (isFailure(list)) return list;
    if (!list || list.status === RecordStatus.DELETED) return null;
    return formatOwnList(orNull(await this.influencers.correctIsPublic(list)) ?? list);
  }

  /**
   * Changes the description of a list. `change` receives the stored text and returns the new one. If a friend changes
   * the text at the same moment, reads it again and retries, up to three times in all.
   */
  saveDescription(id: string, change: (stored: string) => string): Promise<PlaceCollection | ErrorType> {
    const save = async () => {
      const list = await this.ask(getListDescriptionQuery, { id }, 'user');
      if (isFailure(list)) return list;
      const stored = list?.description;
      const input = { id, description: change(stored ?? '') };
      const condition = stored ? { description: { eq: stored } } : isUndescribed;
      const answer = await this.ask(updatePlaceCollectionMutation, { input, condition }, 'user');
      if (isFailure(answer)) return answer;
      // The description before the change, as just read from the backend. The page may still show an older one, without
      // friends' changes.
      const before = { description: stored };
      this.openLists.of(id).ownChanges.add((read) => read && withOwnFields(read, before, input));
      this.places.updateListInStore(input);
      return input;
    };
    return tryThreeTimes(save, (answer) => answer !== ErrorType.ERROR);
  }

  /** Loads the code that lets friends join a list, if it has one. */
  readCode(id: string): Promise<PlaceCollection | null | ErrorType> {
    return this.ask(getListCodeQuery, { id }, 'user');
  }

  /**
   * Asks for the title of a list. Returns null if the user cancels. Otherwise the typed title stays saved until the
   * list was created, so that the user doesn't have to type it again after a failure.
   */
  async createListPrompt(typed = this.newTitle()): Promise<string | null> {
    const title = await this.askForText({
      header: translate('WISH_LIST.planTitle'),
      placeholder: translate('WISH_LIST.name'),
      value: typed(),
      onType: typed.set,
    });
    if (title === null) typed.set('');
    return title;
  }

  /**
   * Creates a list, with its first place if `place` is given, and shows a toast with the outcome. Resolves to whether
   * the list was created.
   */
  async createList(title: string, place?: Entity): Promise<boolean> {
    const user = await firstNotNull(this.store.object$('currentUser'));
    const typed = this.newTitle();
    const content = [user.id, title, place?.id];
    const link = await this.drafts.send(content, (id) => this.sendList({ id, title }, user, place));
    if (isFailure(link)) {
      void this.feedback.showToast(translate('TOAST.ERRORS.createList'), { duration: 2500 });
      return false;
    }
    typed.set('');
    this.collections.add(ownLists, link);
    if (place) {
      this.places.countAdded(link.listId!, place);
      this.places.showAdded(translate('WISH_LIST.addedToNew', { place: place.title }), link.listId!);
    } else void this.feedback.showToast(translate('WISH_LIST.created'), { duration: 2500 });
    return true;
  }

  /** Creates a list with its places at the backend, and the user's membership of it. */
  async writeList(list: PlaceCollection, places: Entity[]): Promise<UserWishListLink | ErrorType> {
    const created = await this.createOnce(createPlaceCollectionMutation, list);
    if (isFailure(created)) return created;
    const entries = await Promise.all(places.map((place, index) => this.places.createEntry(list, place, index)));
    const failure = entries.find(isFailure);
    if (failure) return failure;
    const link = await this.createUserlistLink(list.id!);
    if (isFailure(link)) return link;
    // Add the new places to the list, since the response may not contain them yet.
    const written = formatOwnList(withPlaces({ ...list, ...link.list }, entries as PlaceCollectionEntity[]));
    this.openLists.of(list.id!).ownChanges.add((read) => placesOf(written).reduce(withPlace, read ?? written));
    return { ...link, list: written };
  }

  /** Creates the user's membership of a list. The user must already be one of the list's `owners`. */
  async createUserlistLink(listId: string): Promise<UserWishListLink | ErrorType> {
    const { id: userId } = await firstNotNull(this.store.object$('currentUser'));
    const link = { id: `${userId}#${listId}`, listId, userId, remminderSet: null };
    const created = await this.createOnce(createUserWishListLinkMutation, link);
    if (isFailure(created)) return created;
    // Responses may not contain the new member yet.
    const withUser = <T extends PlaceCollection>(list: T) => withMembership(list, userId!, true);
    const { ownChanges, saved } = this.openLists.of(listId);
    ownChanges.add((read) => read && withUser(read));
    saved.update((list) => list && withUser(list));
    return { ...created, list: saved() ?? withUser({ id: listId, ...created.list }) };
  }

  /** Lets the user join a friend's list with the code of the invitation, and shows a toast with the outcome. */
  async addUserToListAsOwner(listId: string, code?: string): Promise<boolean> {
    const link = await this.feedback.whileLoading(translate('WISH_LIST.joining'), () =>
      this.openLists.of(listId).inOrder(() => this.join(listId, code)),
    );
    if (link) this.collections.add(ownLists, link);
    const message = translate(link ? 'WISH_LIST.joined' : 'WISH_LIST.joinError');
    void this.feedback.showToast(message, { duration: 2000 });
    return !!link;
  }

  async updateUserList(
    { id }: PlaceCollection,
    changes: Partial<PlaceCollection>,
  ): Promise<PlaceCollection | ErrorType> {
    const input = { id, ...changes };
    const answer = await this.ask(updatePlaceCollectionMutation, { input }, 'user');
    if (!isFailure(answer)) this.places.updateListInStore(input);
    return answer;
  }

  /** Finds a name for the list's URL that no other list uses. The list's own current name counts as free. */
  generateUsername({ id, title }: PlaceCollection, user?: User | null): Promise<string> {
    return listSlug(title!, user, (username) => this.checkIfListUsernameAvailable(username, id!));
  }

  /** Asks the user to confirm deleting a list. If the list has other members, the alert says that they keep it. */
  isDeletionWanted(list: PlaceCollection): Promise<boolean> {
    const buttons = ['COMMON.okay', 'COMMON.cancel'].map((key) => titleCase(translate(key)));
    const message = hasOthers(list, this.store.getObject('currentUser')?.id) ? translate('WISHLIST.othersKeep') : '';
    return this.feedback.presentYesNoAlert(translate('WISHLIST.deleteList'), message, buttons);
  }

  /**
   * Removes the user from a list. Other members keep the list. If the creator leaves and there are no other members,
   * the list is deleted. Resolves to whether the user was removed.
   */
  async deleteList(list: PlaceCollection): Promise<boolean> {
    const { id: userId, isInfluencer } = await firstNotNull(this.store.object$('currentUser'));
    const id = `${userId}#${list.id}`;
    const isCreator = list.userId === userId;
    const mayBePublic = isCreator && (!!list.isPublic || isInfluencer === 'true');
    // Before the creator leaves, make a public list private: only the creator can do this.
    const leave = async () => {
      const isPrivate = !mayBePublic || (await this.takeOutOfPublic(list));
      return isPrivate && !isFailure(await this.deleteOnce(deleteUserWishListLinkMutation, id));
    };
    const opened = this.openLists.of(list.id!);
    // First wait for changes that are still being saved: one of them may make the list public.
    if (!(await opened.inOrder(leave))) {
      void this.feedback.showToast(translate('WISH_LIST.deleteError'), { duration: 2000 });
      return false;
    }
    // Forget the user's changes, including an unsaved description, since the user can't edit the list any more.
    opened.description.forget();
    opened.ownChanges = new OwnChanges();
    // Responses may still contain the former member.
    opened.ownChanges.add((read) => read && withMembership(read, userId!, false));
    if (isCreator) void this.closeDeserted(list.id!, userId!);
    this.collections.remove(ownLists, { id });
    return true;
  }

  private newTitle(): WritableSignal<string> {
    return this.unsent.of('title of a new list', '');
  }

  /** Makes a public list private. Resolves to false if the list may still be public. */
  private async takeOutOfPublic(list: PlaceCollection): Promise<boolean> {
    const stored = await this.getListById(list.id!);
    if (isFailure(stored)) return false;
    // Leave a list that isn't public unchanged: "false" would mark it as withdrawn, and friends who aren't members could
    // no longer open their link to it.
    return stored?.isPublic !== 'true' || !isFailure(await this.updateUserList(list, { isPublic: 'false' }));
  }

  private async checkIfListUsernameAvailable(username: string, id: string): Promise<boolean> {
    const variables = { username };
    const found = await this.ask(userPlaceListByUsernameQuery, variables, 'guest');
    return !orNull(found)?.items.some((list) => list.id !== id);
  }

  private async sendList(
    { id, title }: { id: string; title: string },
    user: User,
    place: Entity | undefined,
  ): Promise<UserWishListLink | ErrorType> {
    const list = {
      id,
      title,
      userId: user.id,
      username: await this.generateUsername({ id, title }, user),
      securityCode: uuidv4(),
      owners: [user.cognitoUsername!],
      city: place?.city || user.city || 'London',
      saved: 0,
      views: 0,
      shared: 0,
      score: 0,
    };
    return this.writeList(list, place ? [place] : []);
  }

  private async join(id: string, code: string | undefined): Promise<UserWishListLink | null> {
    const { id: userId, cognitoUsername } = await firstNotNull(this.store.object$('currentUser'));
    const variables = { id, code, userId, cognitoUsername, env: backendEnv.toUpperCase() };
    const add = () => this.ask(addUserToEntityListOwnersQuery, variables, 'user');
    // If the response is lost, retry. Otherwise the user would have to open the invitation link again.
    const answer = readAnswer<{ statusCode: number }>(await tryThreeTimes(add, (reply) => reply !== ErrorType.NETWORK));
    if (isFailure(answer) || answer.statusCode !== 200) return null;
    return orNull(await this.createUserlistLink(id));
  }

  /**
   * Deletes a list after its creator has left, unless the list has other members. Loads the list first, since a friend
   * may have joined.
   */
  private closeDeserted(id: string, creatorId: string): Promise<unknown> {
    return tryThreeTimes(async () => {
      const list = await this.getListById(id);
      if (!list || isFailure(list) || hasOthers(list, creatorId)) return list;
      const input = { id, status: RecordStatus.DELETED };
      return this.ask(updatePlaceCollectionMutation, { input }, 'user');
    });
  }
}

const hasOthers = ({ users }: PlaceCollection, userId: string | undefined) =>
  !!users?.items.some(({ user }) => user && user.id !== userId);
