import { Injectable, inject } from '@angular/core';
import { preferences } from 'app/core/device/preferences';
import { inCallOrder } from 'app/core/in-call-order';
import { StoreService } from 'app/core/store/store.service';
import { ReplaySubject } from 'rxjs';
import { withAdded, withPageRead, withRead, withRemoved } from './notification-list';
import type { StoredNotification } from './stored-notification';

const key = 'zelk-notifications-list';

/** The received push notifications, newest first, as saved on the phone. */
@Injectable({ providedIn: 'root' })
export class NotificationListService {
  private readonly store = inject(StoreService);
  private readonly inTurn = inCallOrder();
  private readonly list = new ReplaySubject<StoredNotification[]>(1);
  readonly notificationsList$ = this.list.asObservable();

  constructor() {
    void this.change((list) => list);
  }

  async addNotificationToStore(entry: StoredNotification): Promise<void> {
    const { after } = await this.change((list) => withAdded(list, entry));
    this.store.updateCounter('notifications', 1);
    this.countAtMost(after);
  }

  /** Marks a notification as read. For a chat message, marks all messages from the same sender. */
  async updateNotificationInStore(entry: StoredNotification): Promise<void> {
    await this.change((list) => withRead(list, entry));
  }

  async markPageRead(page: string[]): Promise<void> {
    const { after } = await this.change((list) => withPageRead(list, page));
    this.countAtMost(after);
  }

  async removeFromStore(entry: StoredNotification): Promise<void> {
    const { before, after } = await this.change((list) => withRemoved(list, entry));
    this.store.decrementCounter('notifications', after.length - before.length);
  }

  /** Removes all notifications, and clears every badge of the app. */
  async clearStore(): Promise<void> {
    await this.change(() => []);
    this.store.resetCounters();
  }

  /** Lowers the number on the notification badge to the number of unread notifications, if the badge shows more. */
  private countAtMost(list: StoredNotification[]): void {
    this.store.capCounter('notifications', list.filter(({ read }) => !read).length);
  }

  /** Changes the saved list. Changes run one after the other, so that none is lost. */
  private change(how: (list: StoredNotification[]) => StoredNotification[]) {
    return this.inTurn(async () => {
      const before = (await preferences.getJson<StoredNotification[]>(key, [{ body: '' }])) ?? [];
      const after = how(before);
      if (after !== before) await preferences.setJson(key, after);
      this.list.next(after);
      return { before, after };
    });
  }
}
