/*
 * Builds the action sheet for the shown list and runs the option that the user picks. Each button
 * carries its action as data; the sheet hands that data back when it closes, and only then does
 * the action run. All actions work on the list as it was when the menu opened. Changes of the list
 * go through the list service or the shown list's own save, while sharing, routes and the preview
 * only read it.
 */
import { Injectable, inject } from '@angular/core';
import { ActionSheetController } from '@ionic/angular/action-sheet-controller';
import { NavController } from '@ionic/angular/nav-controller';
import { ErrorType, isFailure, orNull } from 'app/api/error-type';
import { inEnglish, translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';
import type { DisplayedList } from 'app/core/utils/helpers/lists';
import { routeThrough } from 'app/core/utils/helpers/route-address';
import { LinksService } from 'app/core/utils/links.service';
import { ShareService } from 'app/core/utils/share.service';
import { injectRemovalOverlay } from 'app/shared/lists/removal-overlay';
import { wasPublic } from '../own-list';
import { UserPlacesListService } from '../user-places-list.service';
import { ListTitle } from './cover/list-title';
import { ShownList } from './shown-list';

/**
 * An action sheet button. `data` is a function, not a result: it is called once the sheet has
 * closed.
 */
interface Option {
  text: string;
  role?: 'destructive';
  data: () => Promise<unknown>;
}

/** The menu of the list on the page, for its members. */
@Injectable()
export class ListOptions {
  private readonly actionSheets = inject(ActionSheetController);
  private readonly feedback = inject(FeedbackService);
  private readonly links = inject(LinksService);
  private readonly lists = inject(UserPlacesListService);
  private readonly navigation = inject(NavController);
  private readonly sharing = inject(ShareService);
  private readonly shown = inject(ShownList);
  private readonly title = inject(ListTitle);
  private readonly removeBehindOverlay = injectRemovalOverlay('COMMON.justAMoment');

  /**
   * True from the first tap until the sheet has closed.
   */
  private isOpen = false;

  /** Opens the menu, only once on a double tap. */
  async openOptions(): Promise<void> {
    const list = this.shown.list();
    if (!list || this.isOpen) return;
    // Set before the first `await`: a second tap during the creation of the sheet must already
    // find it true.
    this.isOpen = true;
    const sheet = await this.actionSheets.create({
      header: translate('WISHLIST.options.title'),
      buttons: this.optionsOf(list),
    });
    await sheet.present();
    // `run` is undefined if the user closes the sheet without choosing a button, so nothing
    // happens then.
    const { data: run } = await sheet.onDidDismiss<Option['data']>();
    // Reset before the action runs, so the menu can be opened again while a slow action is still
    // going on.
    this.isOpen = false;
    await run?.();
  }

  private optionsOf(list: DisplayedList): Option[] {
    const isCreator = this.shown.isCreator();
    const text = (key: string) => translate(`WISHLIST.options.${key}`);
    const options: Option[] = [
      { text: text(isCreator ? 'delete' : 'leave'), role: 'destructive', data: () => this.deleteList(list) },
      { text: text('changetitle'), data: () => this.title.openTitleAlert() },
      // Don't share a list that is no longer public: other users couldn't open the link.
      ...(wasPublic(list) ? [] : [{ text: text('share'), data: () => this.share(list, 'list') }]),
      { text: text('invite'), data: () => this.invite(list) },
      { text: text('showRoute'), data: () => this.createRoute(list) },
    ];
    // `isInfluencer` and `isPublic` are strings, so compare them with 'true': the string 'false'
    // would count as true in a plain condition.
    return isCreator && this.shown.user()?.isInfluencer === 'true'
      ? [...options, ...this.publicOptionsOf(list)]
      : options;
  }

  private publicOptionsOf(list: DisplayedList): Option[] {
    const togglePublish = () => this.togglePublish(list);
    return [
      { text: translate('WISHLIST.options.preview'), data: () => this.previewList(list) },
      list.isPublic === 'true'
        ? { text: translate('WISHLIST.options.unpublish'), role: 'destructive', data: togglePublish }
        : { text: translate('WISHLIST.options.publish'), data: togglePublish },
    ];
  }

  private async deleteList(list: DisplayedList): Promise<void> {
    // The first function does the work, the second asks whether the user wants it. On success the
    // user leaves the page, since its list is gone.
    await this.removeBehindOverlay(
      async () => {
        if (await this.lists.deleteList(list)) await this.navigation.navigateBack('tabs/tabs/account');
        // Before a public list is deleted, it is made private. If deleting it then fails, the list may have changed
        // nevertheless: load it again.
        else void this.shown.read();
      },
      () => this.lists.isDeletionWanted(list),
    );
  }

  /**
   * Shares a link to the list. With a "list" link, other users can view the list. With a "user-saved-places" link, they
   * can join the list as members.
   */
  private async share(list: DisplayedList, kind: 'list' | 'user-saved-places'): Promise<void> {
    const link = await this.sharing.generateShortLink(kind, list, list.imgType);
    const title = translate('WISHLIST.share.title');
    const message = inEnglish(() => translate('WISHLIST.share.message'));
    await this.sharing.share(title, message, link, list, 'ZODODU_LIST');
  }

  /** Shares an invitation link. It contains the code for joining the list, which only members can load. */
  private async invite(list: DisplayedList): Promise<void> {
    const read = () => this.lists.readCode(list.id!);
    const answer = await this.feedback.whileLoading(translate('COMMON.justAMoment'), read);
    // Only a network failure stops the invitation. After another failure the link is shared
    // without a code, and `Invitation` can still open such a link: it passes on undefined as the
    // code.
    if (answer !== ErrorType.NETWORK) {
      return this.share({ ...list, securityCode: orNull(answer)?.securityCode }, 'user-saved-places');
    }
    void this.feedback.showToast(translate('TOAST.ERRORS.inviteToList'), { duration: 2500 });
  }

  private async createRoute({ collectionLink }: DisplayedList): Promise<void> {
    // A list without `collectionLink` gives an empty array, and a place without a venue gives
    // undefined in its position. If no route comes out of this, a toast appears instead of the
    // browser.
    const route = routeThrough(collectionLink?.items.map(({ entity }) => entity?.location) ?? []);
    if (route) await this.links.openBrowser(route);
    else void this.feedback.showToast(translate('WISH_LIST.noVenues'), { duration: 2000 });
  }

  private previewList({ id }: DisplayedList): Promise<boolean> {
    return this.navigation.navigateForward(['zododu', 'list', id]);
  }

  private togglePublish({ isPublic }: DisplayedList): Promise<boolean> {
    // Only 'true' turns into 'false'. A list with 'false' or without any value becomes 'true', so
    // a list that was never published gets published.
    const changes = { isPublic: String(isPublic !== 'true') };
    // The first function changes the list on the page, the second writes the change to the
    // backend. It must answer false after a failure, because a failure is returned as a value
    // here, not thrown.
    return this.shown.save(
      (list) => ({ ...list, ...changes }),
      async (list) => !isFailure(await this.lists.updateUserList(list, changes)),
    );
  }
}
