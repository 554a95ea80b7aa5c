import { Injectable, inject } from '@angular/core';
import { ActionSheetController } from '@ionic/angular/action-sheet-controller';
import type { EventType } from 'app/api/enums/app-enums';
import type { MenuLink } from 'app/api/models/menu';
import type { PageContent } from 'app/api/models/page-sections';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { LinksService } from 'app/core/utils/links.service';
import { environment } from 'environments/environment';

export type MenuParentType = 'ENTITY' | `EVENT-${EventType}`;

const filesFolder = `${environment.aws.s3Url}menu/`;

/** Opens the menu of a venue or an event: a page in the app, pictures, a website or a PDF. */
@Injectable({ providedIn: 'root' })
export class MenuService {
  private readonly actionSheets = inject(ActionSheetController);
  private readonly feedback = inject(FeedbackService);
  private readonly links = inject(LinksService);

  /**
   * Opens the menu as a page, as pictures, as a website or as a PDF: the first of these that exists. If the user has
   * followed a link to the menu (`byLink`), a website or a PDF opens only after the user has chosen it from a list.
   */
  async goToMenu(parent: PageContent & { id?: string }, parentType?: MenuParentType, byLink = false): Promise<void> {
    const { menu, menuImages, menuUrlList, menuPDFList } = parent;
    if (menu) await this.feedback.openModal('menu-page', { parent, parentType });
    else if (menuImages?.length) {
      await this.feedback.openModal('image-gallery', { images: menuImages, type: 'menu' }, 'image-modal');
    } else if (menuUrlList?.length) await this.openOneOf(menuUrlList, '', byLink);
    else if (menuPDFList?.length) await this.openOneOf(menuPDFList, filesFolder, byLink);
  }

  openMenuUrl(link: MenuLink): Promise<void> {
    return this.open(link);
  }

  openMenuPDF(file: MenuLink): Promise<void> {
    return this.open(file, filesFolder);
  }

  /** Lets the user choose one of the menus, and opens it. For PDF files, `prefix` is the URL of their folder. */
  async presentActionSheet(links: MenuLink[], prefix = ''): Promise<void> {
    const sheet = await this.actionSheets.create({
      header: translate('ENTITY.MENU.choose'),
      buttons: links.map((link) => ({
        text: link.title || translate('ENTITY.menu'),
        handler: () => void this.open(link, prefix),
      })),
    });
    await sheet.present();
  }

  private openOneOf(links: MenuLink[], prefix: string, byLink: boolean): Promise<void> {
    return links.length === 1 && !byLink ? this.open(links[0], prefix) : this.presentActionSheet(links, prefix);
  }

  private async open({ url }: MenuLink, prefix = ''): Promise<void> {
    if (url) await this.links.openBrowser(prefix + url);
  }
}
