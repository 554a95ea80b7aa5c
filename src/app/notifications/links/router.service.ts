import { Injectable, inject } from '@angular/core';
import { NavigationEnd, NavigationError, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { EventType, RecordStatus } from 'app/api/enums/app-enums';
import type { UserEvent } from 'app/api/models/user-event';
import { knownList } from 'app/auth/collections/saved-list';
import { welcomePage } from 'app/core/device/welcome-page';
import { firstNotNull } from 'app/core/first-not-null';
import { keptLink } from 'app/core/kept-link';
import { translate } from 'app/core/language/texts';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { webPage } from 'app/core/utils/helpers/web-page';
import { LinksService } from 'app/core/utils/links.service';
import { UsageService } from 'app/core/utils/usage.service';
import { getLoyaltyCardId } from 'app/api/models/loyalty-card-id';
import { goBack } from 'app/shared/page/go-back';
import { filter, firstValueFrom, map, merge } from 'rxjs';
import { PageOpenerService } from 'app/shared/page/page-opener.service';
import { PushModalsService } from '../push-modals/push-modals.service';
import {
  type IncomingLink,
  addressBehind,
  isOwnAddress,
  isWebPage,
  leadsToSigningIn,
  needsUser,
  readLink,
  signInAnswer,
} from './incoming-link';

interface Link extends IncomingLink {
  address: string;
  scanned: boolean;
  /** Whether the link opens for a guest who has chosen not to sign in. */
  forGuest?: boolean;
}

/** Links with these keys open a modal, not a page. */
const modalKeys = ['gift', 'points', 'loyalty-card'];

/** Links with these keys lead to pages that guests can open, too. */
const keysForGuests = ['place', 'event', 'e', 'repeat-event', 'promoter', 'artist'];

const signInNotice = 'link';

/** The toast that a guest sees instead of the link's screen. */
interface Notice {
  message: string;
  header?: string;
}

/** Opens the screens that incoming links and scanned codes lead to. */
@Injectable({ providedIn: 'root' })
export class RouterService {
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private readonly links = inject(LinksService);
  private readonly usage = inject(UsageService);
  private readonly logger = inject(LoggerService);
  private readonly navigation = inject(NavController);
  private readonly router = inject(Router);
  private readonly pages = inject(PageOpenerService);
  private readonly modals = inject(PushModalsService);

  /**
   * For each screen name in a link (`key`), the function that opens the screen. A `key` that isn't listed here is the
   * path of a page.
   */
  private readonly screens = new Map<string, (link: Link) => Promise<void>>([
    ['user-saved-places', (link) => this.openList(link, 'user-saved-places')],
    ['zelk-list', (link) => this.openList(link, 'zododu', 'list')],
    ['zododu', (link) => this.openList(link, 'zododu', 'u')],
    ['event', (link) => this.openEvent(link, EventType.DEFAULT)],
    ['e', (link) => this.openEvent(link, EventType.DEFAULT, 'u')],
    ['repeat-event', (link) => this.openEvent(link, EventType.REPEAT)],
    ['event-invite', (link) => this.openInvitation(link)],
    ['gift', (link) => this.openGift(link)],
    ['points', (link) => this.openPoints(link)],
    ['loyalty-card', (link) => this.openLoyaltyCard(link)],
    ['subscribe-to-loyalty', (link) => this.openBusiness(link)],
  ]);

  async consumeDynamicLink(address: string, fromScanner = false, fromDynamicLink = false): Promise<void> {
    try {
      this.store.setKey('openedWithDynamiclink', false);
      const isDismissed = !address || address.includes('dismiss=1&is_weak_match');
      if (!isDismissed) await this.follow(address, fromScanner, fromDynamicLink);
      else if (fromScanner) await goBack(this.navigation);
    } catch (error) {
      this.logger.error(error, 'consumeDynamicLink - DEEP LINK SERVICE');
    }
  }

  /** Opens the saved link of a guest who has chosen not to sign in. A link that needs a signed-in user stays saved. */
  async openForGuest(): Promise<void> {
    const address = await keptLink.forAnybody();
    if (!address) return;
    const link = { ...readLink(address), address, scanned: false, forGuest: true };
    if (!keysForGuests.includes(link.key.split('/')[0])) return;
    this.feedback.clearToast(signInNotice);
    await this.screenOf(link)?.(link);
    // If the page fails to load, the guest is still on the tabs, and the link stays saved.
    if (!this.router.url.startsWith('/tabs')) void keptLink.forget();
  }

  private async follow(address: string, scanned: boolean, shared: boolean): Promise<void> {
    const signedIn = await firstNotNull(this.store.key$('authenticated'));
    const answer = scanned || shared ? undefined : signInAnswer(address);
    if (answer) {
      // The welcome page completes the sign-in when it loads.
      location.href = `${welcomePage}?${answer}`;
      return;
    }
    await this.startPageShown();
    const target = addressBehind(address);
    const link = { ...readLink(target), address: target, scanned };
    const open = this.screenOf(link);
    const notice = signedIn ? undefined : this.noticeToGuest(address, link);
    if (!isOwnAddress(target)) await this.openLinkInBrowser(target, scanned);
    else if (!open) await this.openWithoutScreen(target, scanned);
    else if (notice) await this.askToSignIn(link, notice);
    else if (signedIn && (await this.isInFirstSteps())) this.saveForSignIn(link);
    else {
      // A link that was saved for the next sign-in is older than this link: delete it, so that it doesn't open later.
      if (!leadsToSigningIn(link)) void keptLink.forget();
      // The scanner's page closes when the user comes back to it from another page. A modal doesn't trigger that, so
      // close the scanner's page now.
      if (scanned && modalKeys.includes(link.key)) await goBack(this.navigation);
      await open(link);
    }
  }

  private noticeToGuest(address: string, { key, scanned }: Link): Notice | undefined {
    if (needsUser(address, scanned)) return { message: translate('LINKS.signInForPage') };
    const message = translate('LINKS.signedOut');
    switch (key) {
      case 'gift':
        return { message, header: translate('LINKS.signInForReward') };
      case 'points':
        return { message, header: translate('MODALS.GIFT_POINTS.routerToastMessage') };
      case 'event-invite':
      case 'loyalty-card':
      case 'subscribe-to-loyalty':
        return { message, header: translate('LINKS.signInToSee') };
      default:
        return undefined;
    }
  }

  private async askToSignIn(link: Link, { message, header }: Notice): Promise<void> {
    this.saveForSignIn(link);
    if (link.scanned) await goBack(this.navigation);
    // The toast needs no sign-in button on the welcome page, which has its own, or in the guide, which leads there.
    const isThere = /^\/(welcome|guide)/.test(this.router.url);
    // At the top, the toast doesn't cover the buttons to sign in.
    const look = isThere
      ? ({ position: 'top' } as const)
      : { route: ['welcome'], buttonText: translate('LINKS.signIn') };
    await this.feedback.showToast(message, { duration: 5000, header, about: signInNotice, ...look });
  }

  /** Saves the link, so that it opens after the sign-in and the onboarding. */
  private saveForSignIn(link: Link): void {
    if (!leadsToSigningIn(link)) void keptLink.save(link.address);
  }

  /**
   * Whether the user is still in the onboarding. If the user's record on the phone says that the terms are accepted,
   * there is no need to wait for the backend.
   */
  private isInFirstSteps(): Promise<boolean> {
    const user$ = this.store.object$('currentUser');
    const isKnown$ = user$.pipe(map((user) => (user?.termsSigned ? false : null)));
    return firstNotNull(merge(this.store.key$('first-steps'), isKnown$));
  }

  /**
   * Waits until the app has opened its first page. Before that, the app's start may still navigate away from the link's
   * page.
   */
  private async startPageShown(): Promise<void> {
    if (this.router.navigated) return;
    const isOver = filter((event) => event instanceof NavigationEnd || event instanceof NavigationError);
    await firstValueFrom(this.router.events.pipe(isOver));
  }

  private screenOf({ key, id }: Link): ((link: Link) => Promise<void>) | undefined {
    const screen = this.screens.get(key);
    if (screen && (id || key === 'points')) return screen;
    const isPage = !!key && this.router.config.some(({ path }) => path?.split('/')[0] === key.split('/')[0]);
    return isPage ? (link) => this.openPage(link) : undefined;
  }

  /**
   * Opens a link in the browser if the app has no screen for it. This may be a page of the website, or a short link,
   * which redirects.
   */
  private async openWithoutScreen(address: string, scanned: boolean): Promise<void> {
    if (isWebPage(address)) await this.links.openUrl(address);
    else if (scanned) await this.feedback.showToast(translate('LINKS.nothingFound'));
  }

  /**
   * Asks whether to open a link to another website. If `text` isn't a web address, but for example a Wi-Fi password
   * from a QR code, offers to copy it.
   */
  private async openLinkInBrowser(text: string, scanned: boolean): Promise<void> {
    // Close the scanner first: going back later would also close the alert.
    if (scanned) await goBack(this.navigation);
    const [title, question] = ['foreign', 'foreignQuestion'].map((key) => translate(`LINKS.${key}`));
    const page = webPage(text);
    if (!page) {
      await this.links.offerCopy(title, text);
      return;
    }
    const buttons = ['yes', 'cancel'].map((key) => translate(`COMMON.${key}`));
    const message = `${question}\n\n${page.host}`;
    const confirmed = await this.feedback.presentYesNoAlert(title, message, buttons, { atOnce: true });
    if (confirmed) await this.links.openBrowser(page.href);
  }

  private async openPage({ key, id, ...link }: Link): Promise<void> {
    const path = key.split('/').map(decodeURIComponent);
    if (!this.store.isGuest() || link.forGuest) return this.open(id ? [...path, id] : path, link);
    this.saveForSignIn({ key, id, ...link });
    this.store.setKey('openedWithDynamiclink', true);
    await this.navigation.navigateRoot('welcome', { animated: false, queryParams: link.params });
  }

  private openList({ id, params, scanned }: Link, ...path: string[]): Promise<void> {
    return this.open([...path, id], { params: { ...params, id }, scanned });
  }

  private async openEvent(link: Link, type: EventType, ...path: string[]): Promise<void> {
    const { id, scanned } = link;
    const attendance = type === EventType.DEFAULT ? await this.findAttendance(id) : undefined;
    await this.open(attendance ? ['my-event', attendance.id!] : ['event', ...path, id, type], link);
    if (scanned) this.usage.addCount(id, id, 'EVENT', 'scan', 'event', 1);
  }

  private async findAttendance(eventId: string): Promise<UserEvent | undefined> {
    const events = await knownList(this.store, 'userEvents');
    // The list also contains declined invitations: if the organiser has made such an event public since, only its public
    // page can still show it.
    return events?.items.find((event) => event.eventId === eventId && event.status !== RecordStatus.INACTIVE);
  }

  private async openInvitation({ id, scanned }: Link): Promise<void> {
    // If the invitation is for another user, the page `my-event` redirects to the event's page, provided the event is
    // public.
    if (!this.isOwn(id)) return this.open(['my-event', id], { scanned });
    await this.open(['tabs', 'tabs', 'account', 'events'], { scanned });
    // Not awaited: the user may go to another page before the invitation is loaded.
    void this.modals.openEventInviteModal(id);
  }

  /** Uses only the link's id. Anybody can write the other texts in a link, and they would look genuine in the app. */
  private async openGift({ id }: Link): Promise<void> {
    await this.modals.openRewardGiftModal({ id }, true);
  }

  private async openPoints({ params: { cardId } }: Link): Promise<void> {
    if (cardId && !this.isOwn(cardId)) return this.feedback.showToast(translate('ERRORS.FOREIGN'), { duration: 5000 });
    this.store.updateCounter('loyaltyPoints', 1, true);
    await this.modals.openRewardPointsModal({ loyaltyCardId: cardId });
  }

  /** Whether an invitation or a loyalty card is the user's own: its id begins with the user's id. */
  private isOwn(id: string): boolean {
    return id.startsWith(`${this.store.getObject('currentUser')?.id}#`);
  }

  private async openLoyaltyCard({ id }: Link): Promise<void> {
    await this.modals.openVirtualLoyaltyCard(id);
  }

  private async openBusiness({ id, ...link }: Link): Promise<void> {
    await this.open(['loyalty', getLoyaltyCardId(this.store.getObject('currentUser')!.id!, id)], link);
  }

  private async open(path: string[], { params, scanned }: Partial<Link>): Promise<void> {
    this.store.setKey('openedWithDynamiclink', true);
    await this.pages.open(path, params, scanned ? 'scanned code' : 'link');
  }
}
