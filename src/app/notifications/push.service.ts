import { Injectable } from '@angular/core';

/** Push notifications. To be written: until then the app behaves as in a browser, which has none. */
@Injectable({ providedIn: 'root' })
export class PushService {
  async initialisePushNotifications(): Promise<boolean | void> {}
}
