import { Injectable, inject } from '@angular/core';
import type { Params } from '@angular/router';
import { ActionSheetController } from '@ionic/angular/action-sheet-controller';
import { localNotifications } from 'app/core/device/local-notifications';
import { translate } from 'app/core/language/texts';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { PageOpenerService } from '../page/page-opener.service';
import {
  type LocalNotificationExtra,
  type PendingReminder,
  type Reminder,
  type ReminderTime,
  calculateTimeToActivateNotification,
  reminderNumber,
} from './reminder';

/** Schedules reminders, which the phone shows even while the app is closed. */
@Injectable({ providedIn: 'root' })
export class LocalPushService {
  private readonly feedback = inject(FeedbackService);
  private readonly logger = inject(LoggerService);
  private readonly pages = inject(PageOpenerService);
  private readonly sheets = inject(ActionSheetController);
  private readonly store = inject(StoreService);

  constructor() {
    localNotifications.shown$.subscribe((reminder) => this.onShown(reminder));
    localNotifications.tapped$.subscribe((reminder) => {
      const point = 'Local Notification Service: localNotificationActionPerformed';
      this.logger.log(`Notification Action: ${JSON.stringify(reminder)}`, point);
      void this.onPushAction(reminder);
    });
  }

  /** Schedules a reminder, unless it is already scheduled. Resolves to false if that fails or isn't allowed. */
  async scheduleNotification(reminder: Reminder, showToast = false): Promise<boolean> {
    try {
      const isSet =
        (await this.isAlreadyPending(reminder.id)) ||
        (await localNotifications.schedule({ ...reminder, id: reminderNumber(reminder.id) }));
      if (!isSet) return false;
    } catch (error) {
      this.logger.error(error, 'Local Push Service: scheduleNotification()');
      return false;
    }
    if (showToast) void this.feedback.showToast(translate('EVENTS.confirmNotify'), { duration: 2000 });
    return true;
  }

  /** Asks the user how long before an event the reminder should come, and schedules it. */
  async scheduleNotificationAtSpecifiedTime(
    id: number | string,
    title: string,
    eventTime: Date,
    route: string[],
    params?: Params,
  ): Promise<void> {
    if (await this.isAlreadyPending(id)) return;
    const chosen = await this.getScheduleDate(eventTime);
    if (!chosen) return;
    await this.scheduleNotification({ id, title, body: chosen.message, at: chosen.date, extra: { route, params } });
  }

  /**
   * Asks the user how long before an event the reminder should come. Resolves to undefined if the user closes the
   * sheet without a choice.
   */
  async getScheduleDate(eventTime: Date): Promise<ReminderTime | undefined> {
    const sheet = await this.sheets.create({
      header: translate('PUSH.localQuestion'),
      buttons: [
        { text: translate('PUSH.justBefore'), data: calculateTimeToActivateNotification(eventTime, 10, 'm') },
        { text: translate('PUSH.hourBefore'), data: calculateTimeToActivateNotification(eventTime, 1, 'h') },
        { text: translate('PUSH.dayBefore'), data: calculateTimeToActivateNotification(eventTime, 1, 'd') },
      ],
    });
    await sheet.present();
    return (await sheet.onDidDismiss<ReminderTime>()).data;
  }

  isAlreadyPending(id: number | string): Promise<boolean> {
    return localNotifications.isPending(reminderNumber(id));
  }

  async cancelNotification(id: number | string): Promise<void> {
    try {
      await localNotifications.cancel(reminderNumber(id));
    } catch (error) {
      this.logger.error(error, 'Local Push Service - cancel Notification');
    }
  }

  /** Opens the page of a reminder that the user has tapped. */
  async onPushAction({ extra }: Pick<PendingReminder, 'extra'>): Promise<void> {
    const path = pathOf(extra?.route);
    if (!path) return;
    try {
      if (extra?.action === 'ADD_COUNTER:REWARD') this.store.updateCounter('offers', 1);
      if (this.pages.isOnView(path)) return;
      // Close the modals first: otherwise the page would open behind them.
      await this.feedback.closeModals();
      await this.pages.open(path, extra?.params, 'reminder');
    } catch (error) {
      this.logger.error(error, 'Local Push Service: on PushAction()');
    }
  }

  private onShown(reminder: PendingReminder): void {
    const point = 'Local Notification Service: localNotificationReceived';
    this.logger.log(`Notification: ${JSON.stringify(reminder)}`, point);
    // While the app is in the background, the phone itself shows the reminder, so no toast is needed.
    if (document.hidden) return;
    const { title, body, extra } = reminder;
    const options = { header: title, route: pathOf(extra?.route), queryParams: extra?.params };
    void this.feedback.showToast(body, options);
  }
}

function pathOf(route: LocalNotificationExtra['route']): string[] | undefined {
  const path = typeof route === 'string' ? route.split('/').filter(Boolean) : route;
  return path?.length ? path : undefined;
}
