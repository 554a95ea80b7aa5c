import { Injectable, inject } from '@angular/core';
import { environment } from 'environments/environment';
import type { SocialNetwork } from 'environments/environment.model';
import { copy } from '../device/clipboard';
import { type EmailOptions, composeEmail } from '../device/email';
import { inAppBrowser } from '../device/in-app-browser';
import { otherApps } from '../device/other-apps';
import { isAndroid, isNative } from '../device/platform';
import { preferences } from '../device/preferences';
import { translate } from '../language/texts';
import { LoggerService } from '../logging/logger.service';
import { FeedbackService } from './feedback.service';

const noticeAccepted = 'external-url-check';

/** Outside addresses, other apps, calls, e-mail and the clipboard. */
@Injectable({ providedIn: 'root' })
export class LinksService {
  private readonly feedback = inject(FeedbackService);
  private readonly logger = inject(LoggerService);

  private isOpening = false;

  /** Opens a web page, after a notice that the user has to accept once. Answers whether it opened. */
  async openBrowser(url: string, fullscreen = false): Promise<boolean> {
    if (this.isOpening) return false; // the second tap of a double tap
    this.isOpening = true;
    try {
      if (!(await preferences.get(noticeAccepted))) {
        if (!(await this.openExternalLinkAlert())) return false;
        await preferences.set(noticeAccepted, new Date().toISOString());
      }
      await inAppBrowser.open(webAddress(url), fullscreen ? 'fullscreen' : 'popover');
      return true;
    } catch (error) {
      this.logger.error(error, 'openBrowser - Utils Service');
      return false;
    } finally {
      this.isOpening = false;
    }
  }

  openExternalLinkAlert(): Promise<boolean> {
    const [title, message] = [translate('ALERT.EXTERNAL_LINK.title'), translate('ALERT.EXTERNAL_LINK.message')];
    const buttons = [translate('COMMON.okayButton'), translate('COMMON.cancel')];
    return this.feedback.presentYesNoAlert(title, message, buttons);
  }

  /** With `native` the phone chooses the app and the answer tells whether it opened; otherwise a web page opens. */
  async openUrl(url: string, native = false): Promise<boolean | null | void> {
    try {
      if (native && isNative) return await otherApps.open(url);
      return await inAppBrowser.open(native ? url : webAddress(url), 'popover');
    } catch (error) {
      this.logger.error(error, 'openUrl - Utils Service');
      return null;
    }
  }

  canOpenUrl(url: string): Promise<boolean> {
    return otherApps.canOpen(url);
  }

  /** Opens a profile in the network's app where there is one, else its web page. Facebook's is always the page. */
  async openSocialLink(username: string, network: SocialNetwork): Promise<void> {
    const { android, ios, web } = environment.links;
    const app = (isAndroid ? android : ios)[network];
    if (isNative && app && network !== 'facebook') {
      const profile = isAndroid ? app.replace('{{username}}', encodeURIComponent(username)) : app + username;
      if (await this.canOpenUrl(profile)) {
        await this.openUrl(profile, true);
        return;
      }
    }
    await this.openUrl(web[network] + username);
  }

  dialNumber(number: string): void {
    // Only digits: a number from outside could otherwise hold a code that changes the phone's settings.
    otherApps.open(`tel:${number.replace(/[^\d+]/g, '')}`).catch((error: unknown) => console.error(error));
  }

  /** Without an app to write with, the user can at least take the address along. */
  async shareEmail(options: EmailOptions): Promise<void> {
    const isWriting = await composeEmail(options).catch((error: unknown) => {
      this.logger.error(error, 'shareEmail - Utils Service');
      return false;
    });
    if (!isWriting) await this.offerCopy(translate('ALERT.noEmailApp'), options.to?.join(', ') ?? '');
  }

  /** Answers whether the user has taken the text. */
  async offerCopy(title: string, text: string): Promise<boolean> {
    const buttons = [translate('COMMON.copy'), translate('COMMON.cancel')];
    const accepted = await this.feedback.presentYesNoAlert(title, text, buttons);
    if (accepted) await this.copyToClipBoard(text);
    return accepted;
  }

  async copyToClipBoard(text: string): Promise<void> {
    try {
      await copy(text);
      await this.feedback.showToast(translate('TOAST.clipboardSuccess'), { duration: 2000 });
    } catch (error) {
      this.logger.error(error, 'copyToClipBoard - Utils Service');
    }
  }
}

/** Records name web pages without their scheme, too. */
const webAddress = (url: string) => (/^\s*https?:\/\//i.test(url) ? url : `http://${url}`);
