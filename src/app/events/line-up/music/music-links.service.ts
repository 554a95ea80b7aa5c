import { Injectable, inject } from '@angular/core';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { LinksService } from 'app/core/utils/links.service';

/** An artist's page on a music or video service. */
export interface MusicLink {
  /** The link that opens the service's app. */
  appUrl?: string | null;
  url?: string | null;
}

/** Opens an artist's page on a music service. */
@Injectable({ providedIn: 'root' })
export class MusicLinksService {
  private readonly links = inject(LinksService);
  private readonly feedback = inject(FeedbackService);

  /** Opens the service's app if it is installed, otherwise the web page. */
  async open(service: string, { appUrl, url }: MusicLink): Promise<void> {
    if (appUrl && (await this.links.canOpenUrl(appUrl))) await this.links.openUrl(appUrl, true);
    else if (url) await (appUrl ? this.links.openUrl(url) : this.links.openBrowser(url));
    else await this.feedback.showToast(translate('TIMELINE.noApp', { service }), { duration: 2000 });
  }

  /** Opens the artist's web page. If the artist has no web page, opens the service's app. */
  async openPage(service: string, { appUrl, url }: MusicLink): Promise<void> {
    if (url) await this.links.openUrl(url);
    else await this.open(service, { appUrl });
  }
}
