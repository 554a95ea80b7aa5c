import { Injectable, inject } from '@angular/core';
import { AnalyticsService } from '../analytics/analytics.service';
import { hasShareSheet, openShareSheet } from '../device/share-sheet';
import { DynamicLinks } from '../dynamic-links/dynamic-links';
import { inEnglish, translate } from '../language/texts';
import { LoggerService } from '../logging/logger.service';
import { FeedbackService } from './feedback.service';
import { zonesKnown } from './helpers/zones';
import { LinksService } from './links.service';
import type { ShareLinkType, SharedItem } from './share-link';
import { UsageService } from './usage.service';

/** Creates share links, and opens the share sheet. */
@Injectable({ providedIn: 'root' })
export class ShareService {
  private readonly analytics = inject(AnalyticsService);
  private readonly usage = inject(UsageService);
  private readonly dynamicLinks = inject(DynamicLinks);
  private readonly feedback = inject(FeedbackService);
  private readonly links = inject(LinksService);
  private readonly logger = inject(LoggerService);

  private isSharing = false;

  /** Creates the link to an item and opens the share sheet, only once on a double tap. */
  async shareItem(
    kind: ShareLinkType,
    item: SharedItem,
    countedAs: string,
    texts: 'place' | 'withFriends' = 'withFriends',
    name = item.title,
  ): Promise<void> {
    const title = translate(`SHARE.${texts}Title`, { value: name });
    const message = inEnglish(() => translate(`SHARE.${texts}Message`, { value: name }));
    await this.shareAs(title, message, kind, item, countedAs);
  }

  /** Like `shareItem`, but with the caller's own title and message. */
  async shareAs(
    title: string,
    message: string,
    kind: ShareLinkType,
    item: SharedItem,
    countedAs: string,
  ): Promise<void> {
    if (this.isSharing) return;
    this.isSharing = true;
    const link = await this.generateShortLink(kind, item);
    this.isSharing = false;
    await this.share(title, message, link, item, countedAs);
  }

  /**
   * Returns a short link to an item. If the service for short links fails, returns a long link instead. Null or
   * undefined means that no link could be created.
   */
  async generateShortLink(
    type: ShareLinkType,
    item: SharedItem,
    imageFolder?: string,
    suffix?: string,
  ): Promise<string | null | void> {
    try {
      return await this.feedback.whileLoading(translate('SHARE.makingLink'), async () => {
        // The link's preview shows an event's time in the venue's time zone, so wait for the table of time zones.
        const [{ shareLink }] = await Promise.all([import('./share-link'), zonesKnown()]);
        return this.dynamicLinks.create(shareLink(type, item, imageFolder, suffix));
      });
    } catch (error) {
      this.logger.error(error, 'generateShortLink - Utilities Service');
    }
  }

  /**
   * Opens the share sheet or, if the device has none, offers to copy the link. If the user shares or copies the link,
   * counts this and returns true.
   */
  async share(
    title: string,
    text: string | undefined,
    url: string | null | void,
    item?: SharedItem | null,
    type?: string,
  ): Promise<boolean> {
    this.analytics.trackEvent('Share');
    try {
      if (hasShareSheet) {
        await openShareSheet({ title, text, url: url ?? undefined, dialogTitle: translate('Share.dialogTitle') });
      } else if (!(await this.links.offerCopy(title, url ?? text ?? title))) {
        return false;
      }
    } catch (error) {
      console.error(error);
      return false;
    }
    this.count(item, type);
    return true;
  }

  private count(item?: SharedItem | null, type?: string): void {
    const invited = type === 'INVITE';
    const id = invited ? 'invite' : (item?.id ?? 'na');
    const publisher = invited ? 'invite' : (item?.publisherId ?? 'na');
    const kind = type?.toLowerCase() ?? 'entity';
    this.usage.addCount(id, publisher, 'PUBLISHER', 'shared', kind, 1, item?.city ?? 'na');
  }
}
