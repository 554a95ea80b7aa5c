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
import { withOwnFields } from 'app/api/own-changes';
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
import { placesOf, withPlace, withPlaces } from './own-list';
import { ownLists } from './own-lists';
import { PlacesInListsService, placesPage } from './places-in-lists.service';
import { OpenLists } from './saved-places/open-lists.service';

/** Also true for a description that was never written. */
const isUndescribed = { not: { description: { gt: '' } } };

/** The lists of places that the user belongs to: the store list `userPlacesLists` holds the memberships. */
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

  /** The lists on view again, or the next page of them. */
  async fetchUserLists(nextPage = false): Promise<void> {
    await this.collections.read(ownLists, nextPage);
  }

  /**
   * A list as its members see it, with its first places: as many as are on view, and at least a page. Null when there
   * is none, or it was deleted.
   */
  async getListById(id: string, onView = 0): Promise<DisplayedList | null | ErrorType> {
    const list = await this.ask(getListQuery, { id, limit: Math.max(onView, placesPage) });
    if (isFailure(list)) return list;
    if (!list || list.status === RecordStatus.DELETED) return null;
    return formatOwnList(orNull(await this.influencers.correctIsPublic(list)) ?? list);
  }

  /**
   * Says what a list is about, from what is stored. Friends may write at the same moment, and a read can be older than
   * the last write: only a text that was read is replaced.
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
      // Friends may have written since the page has read the text.
      const before = { description: stored };
      this.openLists.of(id).ownChanges.add((read) => read && withOwnFields(read, before, input));
      this.places.updateListInStore(input);
      return input;
    };
    return tryThreeTimes(save, (answer) => answer !== ErrorType.ERROR);
  }

  /** What lets friends join a list, if it has a code. */
  readCode(id: string): Promise<PlaceCollection | null | ErrorType> {
    return this.ask(getListCodeQuery, { id }, 'user');
  }

  /** Asks for the title of a list. Null when the user cancels; else what was typed stays until the list is there. */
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

  /** Makes a list, with its first place if there is one. The user hears how it went; true when the list is there. */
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

  /** Writes a new list with its places, and the user's membership of it. */
  async writeList(list: PlaceCollection, places: Entity[]): Promise<UserWishListLink | ErrorType> {
    const created = await this.createOnce(createPlaceCollectionMutation, list);
    if (isFailure(created)) return created;
    const entries = await Promise.all(places.map((place, index) => this.places.createEntry(list, place, index)));
    const failure = entries.find(isFailure);
    if (failure) return failure;
    const link = await this.createUserlistLink(list.id!);
    if (isFailure(link)) return link;
    // The backend's answer may not hold the new places yet.
    const written = formatOwnList(withPlaces({ ...list, ...link.list }, entries as PlaceCollectionEntity[]));
    this.openLists.of(list.id!).ownChanges.add((read) => placesOf(written).reduce(withPlace, read ?? written));
    return { ...link, list: written };
  }

  /** Writes the membership of the user, who is among the list's owners already. */
  async createUserlistLink(listId: string): Promise<UserWishListLink | ErrorType> {
    const { id: userId } = await firstNotNull(this.store.object$('currentUser'));
    const link = { id: `${userId}#${listId}`, listId, userId, remminderSet: null };
    return this.createOnce(createUserWishListLinkMutation, link);
  }

  /** Lets the user join the list of a friend, whose invitation has its code, and tells how that went. */
  async addUserToListAsOwner(listId: string, code?: string): Promise<boolean> {
    const link = await this.feedback.whileLoading(translate('WISH_LIST.joining'), () => this.join(listId, code));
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

  /** What a list is called in addresses. A list that is being renamed may keep its name there. */
  generateUsername({ id, title }: PlaceCollection, user?: User | null): Promise<string> {
    return listSlug(title!, user, (username) => this.checkIfListUsernameAvailable(username, id!));
  }

  /** Asks whether the user really wants to delete a list, or to leave it to its other members. */
  isDeletionWanted(list: PlaceCollection): Promise<boolean> {
    const buttons = ['COMMON.okay', 'COMMON.cancel'].map((key) => titleCase(translate(key)));
    const message = hasOthers(list, this.store.getObject('currentUser')?.id) ? translate('WISHLIST.othersKeep') : '';
    return this.feedback.presentYesNoAlert(translate('WISHLIST.deleteList'), message, buttons);
  }

  /**
   * Takes the user out of a list, which is gone then if nobody else belongs to it. Friends keep it, but not in public:
   * only who made it could take it down. True when that has worked.
   */
  async deleteList(list: PlaceCollection): Promise<boolean> {
    const { id: userId, isInfluencer } = await firstNotNull(this.store.object$('currentUser'));
    const id = `${userId}#${list.id}`;
    const isCreator = list.userId === userId;
    const mayBePublic = isCreator && (!!list.isPublic || isInfluencer === 'true');
    const leave = async () => {
      const isPrivate = !mayBePublic || (await this.takeOutOfPublic(list));
      return isPrivate && !isFailure(await this.deleteOnce(deleteUserWishListLinkMutation, id));
    };
    const opened = this.openLists.of(list.id!);
    // It may be on its way into public.
    if (!(await opened.inOrder(leave))) {
      void this.feedback.showToast(translate('WISH_LIST.deleteError'), { duration: 2000 });
      return false;
    }
    // It isn't the user's to describe any more.
    opened.description.forget();
    if (isCreator) void this.closeDeserted(list.id!, userId!);
    this.collections.remove(ownLists, { id });
    return true;
  }

  private newTitle(): WritableSignal<string> {
    return this.unsent.of('title of a new list', '');
  }

  /** One that never was public stays as it is: friends go on sharing it by its link. False when it may still be public. */
  private async takeOutOfPublic(list: PlaceCollection): Promise<boolean> {
    const stored = await this.getListById(list.id!);
    if (isFailure(stored)) return false;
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
    // We ask again when an answer gets lost: else the user would have to look for the invitation's link.
    const answer = readAnswer<{ statusCode: number }>(await tryThreeTimes(add, (reply) => reply !== ErrorType.NETWORK));
    if (isFailure(answer) || answer.statusCode !== 200) return null;
    return orNull(await this.createUserlistLink(id));
  }

  /** A list goes when its creator has left it as the last one. A friend may have joined since it was read. */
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
