import { Injectable, inject } from '@angular/core';
import { ActionSheetController } from '@ionic/angular/action-sheet-controller';
import { ItemType } from 'app/api/enums/app-enums';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';
import type { DisplayedList } from 'app/core/utils/helpers/lists';
import { routeThrough } from 'app/core/utils/helpers/route-address';
import { titleCase } from 'app/core/utils/helpers/text';
import { LinksService } from 'app/core/utils/links.service';
import { ShareService } from 'app/core/utils/share.service';
import { UsageService } from 'app/core/utils/usage.service';
import { wasPublic } from '../own-list';
import { visiblePlaces } from './visible-places';

/** The menu of another user's list: show the route on a map, or share the list. */
@Injectable({ providedIn: 'root' })
export class PublicListActionsService {
  private readonly actionSheets = inject(ActionSheetController);
  private readonly usage = inject(UsageService);
  private readonly feedback = inject(FeedbackService);
  private readonly links = inject(LinksService);
  private readonly sharing = inject(ShareService);

  private isChoosing = false;

  async showMoreOptions(list: DisplayedList): Promise<void> {
    if (this.isChoosing) return;
    this.isChoosing = true;
    const sheet = await this.actionSheets.create({
      header: titleCase(translate('COMMON.options')),
      buttons: [
        { text: translate('INFLUENCERS.route'), role: 'route' },
        // Don't share a list that is no longer public: other users couldn't open the link.
        ...(wasPublic(list) ? [] : [{ text: translate('INFLUENCERS.shareTo'), role: 'share' }]),
        { text: translate('COMMON.cancel'), role: 'cancel' },
      ],
    });
    await sheet.present();
    const { role } = await sheet.onDidDismiss();
    this.isChoosing = false;
    if (role === 'route') await this.openMap(list);
    if (role === 'share') await this.share(list);
  }

  /** Shares the list. The statistics count this twice: when the user chooses to share, and when the link was shared. */
  private async share(list: DisplayedList): Promise<void> {
    this.usage.addCountToItem(list.id!, 'shared', 1, 'PlaceCollection');
    const link = await this.sharing.generateShortLink('list', list, list.imgType);
    const message = 'Check out this list on the Zelk Trovane app!';
    await this.sharing.share(list.title ?? '', message, link, list, ItemType.ZODODU_LIST);
  }

  private async openMap(list: DisplayedList): Promise<void> {
    const route = routeThrough(visiblePlaces(list).map(({ entity }) => entity.location));
    if (route) await this.links.openBrowser(route);
    else await this.feedback.showToast(translate('WISH_LIST.noVenues'), { duration: 2000 });
  }
}
