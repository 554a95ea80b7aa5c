import { Injectable, inject } from '@angular/core';
import { BehaviorSubject } from 'rxjs';
import { type DeviceInfo, readDeviceInfo } from '../device/device-info';
import { hideKeyboard } from '../device/keyboard';
import { isNative } from '../device/platform';
import { openSettings } from '../device/settings';
import { playSound } from '../device/sound';
import { styleSystemBars } from '../device/system-bars';
import { translate } from '../language/texts';
import { LoggerService } from '../logging/logger.service';
import { FeedbackService } from './feedback.service';
import { isCard, modalBehindStatusBar, openModals } from './modal-behind-status-bar';

/**
 * Whether a page or a modal is dark behind the status bar. "to the bottom" means that it is also dark behind the
 * phone's navigation bar.
 */
export type Darkness = boolean | 'to the bottom';

/** The phone itself: status bar, keyboard, sound, settings. */
@Injectable({ providedIn: 'root' })
export class PhoneService {
  private readonly feedback = inject(FeedbackService);
  private readonly logger = inject(LoggerService);

  readonly deviceInfo = new BehaviorSubject<DeviceInfo | null>(null);
  private pageDarkness: Darkness = false;
  private readonly modalDarkness = new WeakMap<Element, Darkness>();

  constructor() {
    for (const change of ['ionModalWillPresent', 'ionModalWillDismiss'])
      document.addEventListener(change, () => this.renewStatusBarStyle());
  }

  /**
   * Sets whether the page, or the given modal, is dark behind the status bar. A modal that fills the screen has its
   * own style. When the modal closes, the page's style applies again.
   */
  setStatusBarStyle(dark: Darkness = false, modal?: Element | null): void {
    if (modal) this.modalDarkness.set(modal, dark);
    else this.pageDarkness = dark;
    this.renewStatusBarStyle();
  }

  /**
   * Applies the style of the status bar again. Called when something behind the bar has changed, for example when the
   * device switches to dark mode, or when the scanner's camera appears behind the app.
   */
  renewStatusBarStyle(): void {
    const isScanning = document.body.classList.contains('scanner-active');
    const darknessOf = (modal?: Element) => (modal ? this.modalDarkness.get(modal) : this.pageDarkness);
    const modal = modalBehindStatusBar();
    const isTopDark = isScanning || !!darknessOf(modal) || (!!modal && isCard(modal));
    const isBottomDark = isScanning || darknessOf(openModals().at(-1)) === 'to the bottom';
    styleSystemBars(isTopDark, isBottomDark).catch((error: unknown) => console.error(error));
  }

  async hideKeyboard(): Promise<void> {
    await hideKeyboard().catch((error: unknown) => console.error(error));
  }

  playAudio(fileName: string): void {
    playSound(`assets/sound/${fileName}`).catch((error: unknown) => console.error(error));
  }

  /** Opens the app's page in the phone's settings; tries a second time when the phone refuses. */
  async openZelkSettings(): Promise<void> {
    const open = () => openSettings('ApplicationDetails');
    await open().catch(open).catch(this.logSettingsFailure);
  }

  async openPhoneLocationSettings(): Promise<void> {
    if (!isNative) return this.feedback.showToast(translate('LOCATION.browserHint'), { duration: 5000 });
    await openSettings('Location').catch(this.logSettingsFailure);
  }

  async getDeviceInfo(): Promise<DeviceInfo | void> {
    try {
      const info = await readDeviceInfo();
      this.deviceInfo.next(info);
      return info;
    } catch (error) {
      this.logger.error(error, 'getDeviceInfo - Utils Service');
    }
  }

  private readonly logSettingsFailure = (error: unknown) =>
    this.logger.error(error, 'openPhoneSettings - Utilities Service');
}
