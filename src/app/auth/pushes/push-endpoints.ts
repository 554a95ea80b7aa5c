import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { backendEnv } from 'app/api/backend-env';
import { createNewSNSApplicationEndpointQuery, updatePushTokenQuery } from 'app/api/documents/push-endpoints';
import { DevicePlatform } from 'app/api/enums/app-enums';
import { isFailure, orNull } from 'app/api/error-type';
import type { UserPushToken } from 'app/api/models/user';
import { isAndroid, isIos } from 'app/core/device/platform';
import { StoreService } from 'app/core/store/store.service';
import { environment } from 'environments/environment';

/** Creates push endpoints, the addresses to which the backend sends pushes, and turns their pushes on or off. */
@Injectable({ providedIn: 'root' })
export class PushEndpoints extends ApiService {
  protected readonly store = inject(StoreService);

  get deviceType(): DevicePlatform | undefined {
    if (isIos) return DevicePlatform.IOS;
    if (isAndroid) return DevicePlatform.ANDROID;
    return matchMedia('(display-mode: standalone)').matches ? DevicePlatform.PWA : undefined;
  }

  /**
   * Creates a push endpoint for this phone, and returns it as an entry for the user's `pushTokens`. Null if the phone
   * has no push token yet, or if the request fails.
   */
  async createSNSPushToken(): Promise<UserPushToken | null> {
    const token = this.store.getKey('pushToken');
    const device = this.deviceType;
    const endpointArn = token && device && (await this.createApplicationEndpoint(token, device));
    return endpointArn ? { token, device, endpointArn, parentApp: 'Zelk' } : null;
  }

  async createApplicationEndpoint(deviceToken: string, deviceType: DevicePlatform): Promise<string | null> {
    const endpoint = { deviceToken, deviceType, env: environment.aws.snsEnv, deviceName: 'zelk' };
    return orNull(await this.ask(createNewSNSApplicationEndpointQuery, endpoint, 'user'));
  }

  /** Turns pushes to a phone on or off. Throws if the request fails, with the `ErrorType` as the error's `cause`. */
  async toggleNotifications(deviceToken: string, endpointArn: string, enabled: boolean): Promise<string> {
    const endpoint = { deviceToken, endpointArn, enabled, env: backendEnv };
    const answer = await this.ask(updatePushTokenQuery, endpoint, 'user');
    if (isFailure(answer)) throw new Error('Unknown error', { cause: answer });
    return answer;
  }
}
