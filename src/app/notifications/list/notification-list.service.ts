import { Injectable } from '@angular/core';
import { BehaviorSubject } from 'rxjs';
import type { StoredNotification } from './stored-notification';

/** The pushes that have come, newest first, also those of earlier starts. */
@Injectable({ providedIn: 'root' })
export class NotificationListService {
  private readonly list = new BehaviorSubject<StoredNotification[]>([]);
  readonly notificationsList$ = this.list.asObservable();

  /** Brings the list of earlier starts. */
  async load(): Promise<void> {}

  async addNotificationToStore(_entry: StoredNotification): Promise<void> {}

  async updateNotificationInStore(_entry: StoredNotification): Promise<void> {}

  async removeFromStore(_entry: StoredNotification): Promise<void> {}

  async clearStore(): Promise<void> {}
}
