import { Injectable } from '@angular/core';
import type { DeviceInfo } from '@capacitor/device';
import { BehaviorSubject } from 'rxjs';

/** The phone itself: status bar, keyboard, sound, settings. To be written: until then nothing happens. */
@Injectable({ providedIn: 'root' })
export class PhoneService {
  readonly deviceInfo = new BehaviorSubject<DeviceInfo | null>(null);

  setStatusBarStyle(_dark?: boolean): void {}

  async hideKeyboard(): Promise<void> {}

  playAudio(_fileName: string): void {}

  async openZelkSettings(): Promise<void> {}

  async openPhoneLocationSettings(): Promise<void> {}

  async getDeviceInfo(): Promise<DeviceInfo | void> {}
}
