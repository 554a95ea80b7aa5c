import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { RecordStatus } from 'app/api/enums/app-enums';
import { getUserEventId } from 'app/api/models/user-event-id';
import { UserCollectionsService } from 'app/auth/collections/user-collections.service';
import { signedInUser } from 'app/auth/signed-in-user';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { isAndroid } from 'app/core/device/platform';
import { EventBusService } from 'app/core/event-bus.service';
import { firstNotNull } from 'app/core/first-not-null';
import { keptLink } from 'app/core/kept-link';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { UsageService } from 'app/core/utils/usage.service';
import { ownEvents } from 'app/events/attendance/own-events';
import { PushUpdateService } from 'app/events/updates/push-update.service';
import { PageOpenerService } from 'app/shared/page/page-opener.service';
import { RouterService } from '../links/router.service';
import { NotificationListService } from '../list/notification-list.service';
import { PushModalsService } from '../push-modals/push-modals.service';
import type { PushExtra, PushPayload } from './push-payload';
import { isForAnother, linkForGuest, routeOf } from './push-route';
import { queryParamsOf, readPush } from './read-push';

/** Handles pushes that arrive or are tapped. */
@Injectable({ providedIn: 'root' })
export class IncomingPushService {
  private readonly collections = inject(UserCollectionsService);
  private readonly store = inject(StoreService);
  private readonly notifications = inject(NotificationListService);
  private readonly pages = inject(PageOpenerService);
  private readonly links = inject(RouterService);
  private readonly modals = inject(PushModalsService);
  private readonly updates = inject(PushUpdateService);
  private readonly feedback = inject(FeedbackService);
  private readonly usage = inject(UsageService);
  private readonly analytics = inject(AnalyticsService);
  private readonly events = inject(EventBusService);
  private readonly logger = inject(LoggerService);
  private readonly router = inject(Router);

  /**
   * The ids of pushes that arrived while the app was open. If the user taps such a push in the phone's notification
   * list later, it isn't counted again.
   */
  private readonly shown = new Set<string>();

  /** Shows a toast for a push that arrives while the app is open. */
  async showNotification(data: unknown): Promise<void> {
    try {
      const push = readPush(data, isAndroid ? 'android' : 'ios');
      if (isForAnother(push, this.userId)) return;
      if (push.id && push.route) this.shown.add(push.id);
      this.announce(push);
      if (this.isInView(push)) return;
      const route = routeOf(push, this.userId);
      if (push.route) await this.addToNotifications(push, route);
      this.countSubject(push);
      this.countNews(push);
      await this.feedback.showToast(push.body, {
        header: push.title,
        duration: 3000,
        position: 'top',
        cssClass: 'push',
        route,
        queryParams: queryParamsOf(push.extra),
      });
    } catch (error) {
      this.logger.error(error, 'Push Service: showNotification()');
    }
  }

  /** Opens the page or modal of a push that the user taps in the phone's notification list. */
  async onPushAction(data: unknown): Promise<void> {
    try {
      const push = readPush(data, isAndroid ? 'android' : 'ios');
      if (push.extra) this.countTap(push.extra);
      // If the tap has started the app, the user's record loads a little later than the sign-in state: wait for both.
      if (await firstNotNull(this.store.key$('authenticated'))) await signedInUser(this.store);
      else if ((await this.waitsForUser(push)) || (await this.asksToSignIn(push))) return;
      if (isForAnother(push, this.userId)) return;
      if (!push.extra) {
        if (!this.isShown(push)) await this.addToNotifications(push, push.route);
        return;
      }
      if (push.extra.extra?.updateId) void this.usage.incrementPushUpdateAction(push.extra.extra.updateId);
      if (push.route) await this.open(push, push.route, push.extra);
    } catch (error) {
      this.logger.error(error, 'Push Service: onPushAction()');
    }
  }

  /**
   * Whether the session has expired and the user has to sign in again. If so, saves the page that the push leads to, so
   * that the page opens after the sign-in.
   */
  private async waitsForUser(push: PushPayload): Promise<boolean> {
    const userId = await keptLink.owner();
    if (!userId) return false;
    const route = routeOf(push, userId);
    if (route && !isForAnother(push, userId)) {
      const page = this.router.createUrlTree(route, { queryParams: queryParamsOf(push.extra) });
      await keptLink.savePath(this.router.serializeUrl(page), userId);
    }
    return true;
  }

  /** Asks a guest to sign in if the push was sent to one user. Resolves to false for any other push. */
  private async asksToSignIn(push: PushPayload): Promise<boolean> {
    const link = linkForGuest(push);
    if (!link) return false;
    await this.feedback.closeModals();
    await this.links.consumeDynamicLink(link);
    return true;
  }

  private get userId(): string | undefined {
    return this.store.getObject('currentUser')?.id;
  }

  private async open(push: PushPayload, received: string[], extra: PushExtra): Promise<void> {
    // A new page would open below the open modals.
    await this.feedback.closeModals();
    if (this.userId && this.openModal(push, received, extra)) return;
    const route = routeOf(push, this.userId)!;
    if (!this.isInView(push) && !this.isShown(push)) {
      this.countSubject(push);
      const isNamed = !extra.title || extra.title === push.title;
      const title = isNamed ? push.title : `[${extra.title}]: ${push.title}`;
      await this.addToNotifications({ ...push, title }, route);
    }
    await this.pages.open(route, queryParamsOf(extra), 'push');
  }

  /**
   * Opens the modal for the push, if there is one. Returns true if the modal is enough, and false if the push's page
   * must open, too.
   */
  private openModal({ title, body }: PushPayload, [, subject]: string[], extra: PushExtra): boolean {
    switch (extra.type) {
      case 'INVITE':
        this.store.updateCounter('userEvents', 1, false, subject);
        void this.modals.openEventInviteModal(subject);
        return true;
      case 'transaction-points':
        void this.modals.openTransactionModal(extra.transactionId, extra.message, extra.cleared);
        return true;
      case 'reward-gift':
        void this.modals.openRewardGiftModal(extra);
        return true;
      case 'reward-points':
        this.store.updateCounter('loyaltyPoints', 1, true);
        void this.modals.openRewardPointsModal(extra);
        return true;
      case 'broadcast':
        void this.feedback.openModal('broadcast-modal', { title, body, queryParams: extra }, 'datetime-modal');
        return false;
      default:
        if (extra.updateId) void this.updates.viewUpdate(extra.updateId);
        return false;
    }
  }

  private async addToNotifications({ title, body, extra }: PushPayload, route: string[] | undefined): Promise<void> {
    const received = new Date().toISOString();
    const queryParams = queryParamsOf(extra);
    await this.notifications.addNotificationToStore({ title, body, route, queryParams, received, read: false });
  }

  private countTap({ update, type }: PushExtra): void {
    if (update) this.usage.addCountToItem(update, 'actionCount', 1, 'Update');
    if (type) this.analytics.trackEvent('Push Action', { label: type });
  }

  private countSubject({ route, extra }: PushPayload): void {
    if (!this.userId || extra?.type === 'INVITE') return;
    if (route?.[0] === 'chat') this.store.updateCounter('messages', 1);
    if (route?.[0] !== 'my-event') return;
    const userEventId = extra?.id && getUserEventId(this.userId, extra.id);
    this.store.updateCounter('userEvents', 1, false, userEventId);
    if (userEventId && extra.action === 'DELETE') {
      this.collections.update(ownEvents, { id: userEventId, status: RecordStatus.DELETED });
    }
  }

  /**
   * Raises the badges when a push about news, a gift or points arrives. A tapped push isn't counted here, since the
   * user sees its content at once.
   */
  private countNews({ route, extra }: PushPayload): void {
    if (!this.userId) return;
    const isNews = !!extra?.updateId && ['place', 'promoter'].includes(route?.[0] ?? '');
    if (isNews) this.store.updateCounter('subscriptions', 1, false, route![1]);
    if (extra?.type === 'reward-gift') this.store.updateCounter('offers', 1);
    if (extra?.type === 'reward-points') this.store.updateCounter('loyaltyPoints', 1);
  }

  /**
   * Publishes an app event, so that screens and reminders reload the conversation, event, booking or points that the
   * push is about.
   */
  private announce({ route, extra }: PushPayload): void {
    if (route?.[0] === 'chat') this.events.publish('message:received', route.at(-1)!);
    if (route?.[0] === 'my-event') this.events.publish('event:changed', extra?.id);
    if (extra?.type === 'booking') this.events.publish('booking:answered');
    if (extra?.type?.endsWith('-points')) this.events.publish('points:received');
  }

  private isShown({ id }: PushPayload): boolean {
    return !!id && this.shown.has(id);
  }

  /** Whether the push is a message of the visible conversation. */
  private isInView({ route }: PushPayload): boolean {
    return route?.[0] === 'chat' && this.pages.isOnView(route);
  }
}
