/*
 * Turns the saved pushes into rows and acts on the row that the user taps or removes. The
 * service's list becomes a signal, and `rows` is computed again when it changes, so the handlers
 * call the service and don't edit the rows themselves. An empty result sets off the permission
 * check. A row can stand for several chat messages from one sender; the service then applies the
 * change to all of them.
 */
import { Component, computed, inject, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import type { IonItemSliding } from '@ionic/angular';
import { NavController } from '@ionic/angular/nav-controller';
import { PermissionsService } from 'app/core/permissions/permissions.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { PageOpenerService } from 'app/shared/page/page-opener.service';
import { SharedModule } from 'app/shared/shared.module';
import { EmojiStateComponent } from 'app/shared/states/emoji-state.component';
import { filter, switchMap } from 'rxjs';
import type { PushKind } from '../push/push-payload';
import { rowsOf } from './notification-list';
import { NotificationListService } from './notification-list.service';
import type { StoredNotification } from './stored-notification';

const icons: Partial<Record<PushKind, string>> = {
  MESSAGE: 'chatbubble-outline',
  broadcast: 'megaphone-outline',
  loyalty: 'card-outline',
  'reward-gift': 'gift-outline',
  'reward-points': 'star-outline',
  'transaction-points': 'star-outline',
};

/**
 * Lists the push notifications that the phone has received. The modal's result is "NOTIFICATIONS" if the user wants to
 * turn on push notifications.
 */
@Component({
  selector: 'notifications',
  imports: [SharedModule, EmojiStateComponent, ModalHeader],
  templateUrl: './notifications.modal.html',
  styleUrls: ['../../shared/lists/row.scss', './notifications.modal.scss'],
})
export class NotificationsComponent {
  /**
   * `declare` creates no field at run time: this only states the type of the modal's result.
   */
  declare readonly answer: 'NOTIFICATIONS';

  private readonly notifications = inject(NotificationListService);
  private readonly pages = inject(PageOpenerService);
  private readonly navigation = inject(NavController);
  private readonly permissions = inject(PermissionsService);
  protected readonly feedback = inject(FeedbackService);

  /** The id of a record: only notifications about it are shown. */
  readonly filterId = input<string>();

  private readonly list = toSignal(this.notifications.notificationsList$);
  protected readonly rows = computed(() => {
    // Undefined until the saved list has been read, so that loading isn't taken for an empty list:
    // `permission` waits for a length of 0.
    const list = this.list();
    return list && rowsOf(list, this.filterId());
  });

  /** The permission for push notifications, checked when the list is empty; null in a browser. */
  protected readonly permission = toSignal(
    toObservable(computed(() => this.rows()?.length === 0)).pipe(
      filter(Boolean),
      switchMap(() => this.permissions.checkPermissions('push')),
    ),
  );

  /**
   * The route decides first: a `loyalty` push that leads to `my-event` gets the calendar, not the
   * card. Types without an entry in `icons` get the general icon.
   */
  protected iconOf({ queryParams, route }: StoredNotification): string {
    if (route?.some((segment) => ['event', 'my-event', 'events'].includes(segment))) return 'calendar-outline';
    return (queryParams?.type && icons[queryParams.type]) ?? 'notifications-outline';
  }

  protected async open(entry: StoredNotification): Promise<void> {
    const { route, queryParams } = entry;
    // On a double tap, the modal is already closing.
    if (!route?.length || !(await this.feedback.closeModal())) return;
    // Not awaited, so that saving doesn't hold up the navigation. An entry without a route has
    // already returned above and stays unread.
    void this.notifications.updateNotificationInStore(entry);
    if (!this.pages.isOnView(route)) await this.navigation.navigateForward(route, { queryParams });
  }

  protected remove(entry: StoredNotification, row: IonItemSliding): void {
    void row.close();
    void this.notifications.removeFromStore(entry);
  }

  /** Removes all notifications that the user sees here. */
  protected async removeAll(): Promise<void> {
    // The removals can start together because the service runs its changes in turn. Without a
    // filter, clearing the list also resets the other badges, which a filtered removal has to
    // leave alone.
    if (this.filterId()) await Promise.all(this.rows()!.map((row) => this.notifications.removeFromStore(row)));
    else await this.notifications.clearStore();
    await this.feedback.closeModal();
  }
}
