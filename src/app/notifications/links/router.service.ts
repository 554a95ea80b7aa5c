import { Injectable, inject } from '@angular/core';
import { NavigationEnd, NavigationError, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { EventType } from 'app/api/enums/app-enums';
// Declares the user's events in the store.
import type { UserEvent } from 'app/api/models/user-event';
import { knownList } from 'app/auth/collections/saved-list';
import { welcomePage } from 'app/core/device/welcome-page';
import { firstNotNull } from 'app/core/first-not-null';
import { injectTranslate } from 'app/core/language/translate';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { LinksService } from 'app/core/utils/links.service';
import { UsageService } from 'app/core/utils/usage.service';
import { getLoyaltyCardId } from 'app/loyalty/loyalty-card-id';
import { goBack } from 'app/shared/page/go-back';
import { filter, firstValueFrom } from 'rxjs';
import { PageOpenerService } from '../page-opener.service';
import { PushModalsService } from '../push-modals/push-modals.service';
import {
  type IncomingLink,
  addressBehind,
  isOwnAddress,
  isSignInReturn,
  isWebPage,
  needsUser,
  readLink,
} from './incoming-link';

interface Link extends IncomingLink {
  scanned: boolean;
}

/** Links with these keys open a modal, not a page. */
const modalKeys = ['gift', 'points', 'loyalty-card'];

/** Leads incoming links and scanned codes to their screens. */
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
  private readonly translate = injectTranslate();

  /** What a link opens by its key. Any other key is a page's own address. */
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

  private async follow(address: string, scanned: boolean, shared: boolean): Promise<void> {
    const signedIn = await firstNotNull(this.store.key$('authenticated'));
    if (isSignInReturn(address) && !scanned && !shared) {
      // The welcome page completes the sign-in when it is opened anew.
      location.href = `${welcomePage}?${new URLSearchParams(readLink(address).params)}`;
      return;
    }
    await this.startPageShown();
    const target = addressBehind(address);
    const link = { ...readLink(target), scanned };
    const open = this.screenOf(link);
    if (!isOwnAddress(target)) await this.openLinkInBrowser(target, scanned);
    else if (!open) await this.openWithoutScreen(target, scanned);
    else if (!signedIn && needsUser(address, scanned)) {
      await this.feedback.showToast('Welcome Zododu! You must be logged in to access that page', { duration: 5000 });
    } else {
      // A page closes the scanner on the way back, a modal would leave it behind.
      if (scanned && modalKeys.includes(link.key)) await goBack(this.navigation);
      await open(link);
    }
  }

  /** Until the start page is shown, the start may still choose another one, which would replace the link's page. */
  private async startPageShown(): Promise<void> {
    if (this.router.navigated) return;
    const isOver = filter((event) => event instanceof NavigationEnd || event instanceof NavigationError);
    await firstValueFrom(this.router.events.pipe(isOver));
  }

  private screenOf({ key, id }: Link): ((link: Link) => Promise<void>) | undefined {
    const screen = this.screens.get(key);
    if (screen && (id || key === 'points')) return screen;
    const isPage = !!key && this.router.config.some(({ path }) => path?.split('/')[0] === key);
    return isPage ? (link) => this.openPage(link) : undefined;
  }

  /** A short link leads on from the browser; any other page of the website shows there. */
  private async openWithoutScreen(address: string, scanned: boolean): Promise<void> {
    if (isWebPage(address)) await this.links.openUrl(address);
    else if (scanned) await this.feedback.showToast(`We couldn't find anything to go with this QR code!`);
  }

  private async openLinkInBrowser(address: string, scanned: boolean): Promise<void> {
    // The scanner closes first, since going back would also close the question.
    if (scanned) await goBack(this.navigation);
    const question = 'This is not a zelk barcode. Did you want to open it anyway?';
    const confirmed = await this.feedback.presentYesNoAlert(`This isn't one of ours!`, question, ['Yes', 'Cancel']);
    if (confirmed) await this.links.openBrowser(address);
  }

  private async openPage({ key, id, ...link }: Link): Promise<void> {
    if (!this.store.isGuest()) return this.open(id ? [key, id] : [key], link);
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
    return events?.items.find((event) => event.eventId === eventId);
  }

  private async openInvitation({ id, scanned }: Link): Promise<void> {
    if (!this.checkIfAuthed()) return;
    await this.open(['tabs', 'tabs', 'account', 'events'], { scanned });
    await this.modals.openEventInviteModal(id);
  }

  private async openGift({ id, params: { businessName, message } }: Link): Promise<void> {
    if (!this.checkIfAuthed('Login to your account to see this reward.')) return;
    await this.currentUser();
    this.store.updateCounter('offers', 1);
    await this.modals.openRewardGiftModal({ id, businessName, message });
  }

  private async openPoints({ params: { points, businessName, cardId, message } }: Link): Promise<void> {
    if (!this.checkIfAuthed(this.translate('MODALS.GIFT_POINTS.routerToastMessage'))) return;
    await this.currentUser();
    this.store.updateCounter('loyaltyPoints', 1, true);
    await this.modals.openRewardPointsModal({ points, businessName, loyaltyCardId: cardId, message });
  }

  private async openLoyaltyCard({ id, params }: Link): Promise<void> {
    if (this.checkIfAuthed()) await this.modals.openVirtualLoyaltyCard(id, params['parentTitle']);
  }

  private async openBusiness({ id, ...link }: Link): Promise<void> {
    if (!this.checkIfAuthed()) return;
    const user = await this.currentUser();
    await this.open(['loyalty', getLoyaltyCardId(user.id!, id)], link);
  }

  private async open(path: string[], { params, scanned }: Partial<Link>): Promise<void> {
    this.store.setKey('openedWithDynamiclink', true);
    await this.pages.open(path, params, scanned ? 'scanned code' : 'link');
  }

  /** The user's record may still be on its way when a link has started the app. */
  private currentUser() {
    return firstNotNull(this.store.object$('currentUser'));
  }

  /** Tells a guest what signing in is for. */
  private checkIfAuthed(header = 'Sign into your account to see this!'): boolean {
    if (!this.store.isGuest()) return true;
    void this.feedback.showToast(`You're not logged in`, { duration: 3000, header });
    return false;
  }
}
