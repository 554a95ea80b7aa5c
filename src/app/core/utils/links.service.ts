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
import { NetworkService } from '../network/network.service';
import { FeedbackService } from './feedback.service';

const noticeAccepted = 'external-url-check';

/** In milliseconds. Enough for a request to start, and too short for the user to notice. */
const timeToCount = 100;

/** Opens web pages, other apps, calls and e-mails, and copies texts to the clipboard. */
@Injectable({ providedIn: 'root' })
export class LinksService {
  private readonly feedback = inject(FeedbackService);
  private readonly logger = inject(LoggerService);
  private readonly network = inject(NetworkService);

  private isOpening = false;

  /**
   * Opens a web page. The first time, the user has to accept a notice that other websites don't belong to the app.
   * Returns whether the page was opened.
   */
  async openBrowser(url: string, fullscreen = false): Promise<boolean> {
    if (this.isOpening) return false; // the second tap of a double tap
    this.isOpening = true;
    try {
      if (!(await preferences.get(noticeAccepted))) {
        if (!(await this.openExternalLinkAlert())) return false;
        await preferences.set(noticeAccepted, new Date().toISOString());
      }
      return await this.openPage(webAddress(url), fullscreen ? 'fullscreen' : 'popover');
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
    return this.feedback.presentYesNoAlert(title, message, buttons, { atOnce: true });
  }

  /**
   * Opens an address as a web page or, with `native`, in another app on the phone. Returns false or null if that
   * failed.
   */
  async openUrl(url: string, native = false): Promise<boolean | null | void> {
    try {
      if (native && isNative) return await otherApps.open(url);
      await this.openPage(native ? url : webAddress(url), 'popover');
    } catch (error) {
      this.logger.error(error, 'openUrl - Utils Service');
      return null;
    }
  }

  canOpenUrl(url: string): Promise<boolean> {
    return otherApps.canOpen(url);
  }

  /**
   * Opens a profile in the social network's app if it is installed, else on its website. Facebook profiles always
   * open on the website.
   */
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
    // Keep only digits and "+". A number from outside the app could contain a code that changes the phone's settings.
    otherApps.open(`tel:${number.replace(/[^\d+]/g, '')}`).catch((error: unknown) => console.error(error));
  }

  /** Opens an e-mail draft. Without an e-mail app, offers to copy the receiver's address. */
  async shareEmail(options: EmailOptions): Promise<void> {
    const isWriting = await composeEmail(options).catch((error: unknown) => {
      this.logger.error(error, 'shareEmail - Utils Service');
      return false;
    });
    if (!isWriting) await this.offerCopy(translate('ALERT.noEmailApp'), options.to?.join(', ') ?? '');
  }

  /** Offers to copy a text, and returns whether the user agreed. */
  async offerCopy(title: string, text: string): Promise<boolean> {
    const buttons = [translate('COMMON.copy'), translate('COMMON.cancel')];
    const accepted = await this.feedback.presentYesNoAlert(title, text, buttons, { atOnce: true });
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

  /** Opens a web page and returns true, or returns false if the app would have to be left while offline. */
  private async openPage(url: string, style: 'fullscreen' | 'popover'): Promise<boolean> {
    if (await inAppBrowser.open(url, style)) return true;
    // Safari blocks new windows if the app has loaded something since the tap: open the page in place of the app. Not
    // while offline, since the browser couldn't load the app again.
    if (!this.network.isConnected()) return false;
    // The caller may count the visit next. That request completes even if the app is left, but it has to start before.
    setTimeout(() => location.assign(url), timeToCount);
    return true;
  }
}

/** Adds "http://" to an address without a scheme. Some records contain such addresses. */
const webAddress = (url: string) => (/^\s*https?:\/\//i.test(url) ? url : `http://${url}`);
