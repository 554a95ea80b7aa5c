/*
 * Runs one scan at a time and hands the text of a QR code to `RouterService`. Each scan has its
 * own `AbortController`, and aborting it is the single way to clean up: the listener in
 * `scanBarcode` shows the app again, stops the camera and ends the wait. Success, failure,
 * `stopScanner` and an opening modal all go through it.
 */
import { Injectable, inject } from '@angular/core';
import { ActionSheetController } from '@ionic/angular/action-sheet-controller';
import { LoadingController } from '@ionic/angular/loading-controller';
import { isIos } from 'app/core/device/platform';
import { type ScannedCode, scanner } from 'app/core/device/scanner';
import { translate } from 'app/core/language/texts';
import { LoggerService } from 'app/core/logging/logger.service';
import { PermissionsService } from 'app/core/permissions/permissions.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { PhoneService } from 'app/core/utils/phone.service';
import { RouterService } from '../links/router.service';

/** Scans a QR code and opens its link. During the scan, the app is transparent and shows the camera's picture. */
@Injectable({ providedIn: 'root' })
export class ScanService {
  private readonly actionSheets = inject(ActionSheetController);
  private readonly feedback = inject(FeedbackService);
  private readonly loadings = inject(LoadingController);
  private readonly logger = inject(LoggerService);
  private readonly permissions = inject(PermissionsService);
  private readonly phone = inject(PhoneService);
  private readonly router = inject(RouterService);

  private scan?: AbortController;
  private loader?: HTMLIonLoadingElement;

  async openScanner(): Promise<void> {
    this.stopScanner();
    // The local constant keeps hold of this call's scan, because a later call replaces the field
    // while this one is waiting.
    const scan = (this.scan = new AbortController());
    // The scan may be stopped while the permission is being asked for. `scanBarcode` would miss
    // that, since a listener added after the abort is never called, and the camera would stay on.
    if (!(await this.checkPermissions()) || scan.signal.aborted) return;
    const text = await this.scanBarcode(scan);
    if (!text) return;
    // Not awaited, so the sound doesn't wait for the page to open. Errors are caught in
    // `consumeDynamicLink`.
    void this.router.consumeDynamicLink(text, true);
    this.phone.playAudio('ding.mp3');
  }

  /** Cancels the running scan, which then opens nothing. */
  stopScanner(): void {
    this.scan?.abort();
  }

  toggleTorch(): void {
    scanner.toggleTorch().catch((error: unknown) => this.logger.error(error, 'toggleTorch - Scan Service'));
  }

  async checkPermissions(): Promise<boolean> {
    // The alert comes only if the scanner's own request gives false, which includes a request that
    // fails.
    return (await this.checkScannerPermission()) || this.permissions.checkPermissionsWithAlert('camera');
  }

  async checkScannerPermission(): Promise<boolean> {
    try {
      return await scanner.requestPermission();
    } catch (error) {
      this.logger.error(error, 'checkScannerPermission - Scan Service');
      return false;
    }
  }

  async isCameraPermissionsEnabled(): Promise<boolean> {
    return (await this.permissions.checkPermissions('camera')) === 'granted';
  }

  openScanOptions(): void {
    // On iOS a sheet comes first, and its button starts the scan; elsewhere the scan starts at
    // once.
    void (isIos ? this.presentActionSheet() : this.openScanner());
  }

  async presentActionSheet(): Promise<void> {
    const sheet = await this.actionSheets.create({
      header: translate('SCAN.chooseOne'),
      cssClass: 'my-custom-class',
      buttons: [{ text: translate('SCAN.qrCode'), handler: () => void this.openScanner() }],
    });
    await sheet.present();
  }

  async presentLoading(): Promise<void> {
    this.loader = await this.loadings.create({
      cssClass: 'custom-class custom-loading',
      spinner: 'crescent',
      translucent: true,
    });
    await this.loader.present();
  }

  /**
   * Resolves to the text of a QR code; undefined if the scan fails, is cancelled or finds another kind of code.
   * Afterwards, the camera is always off, and the app's screens are visible again.
   */
  private async scanBarcode(scan: AbortController): Promise<string | undefined> {
    const { signal } = scan;
    // Settles only by an abort. It lets the race below end even if `scanner.scan()` never answers
    // after being stopped.
    const left = new Promise<undefined>((resolve) => {
      signal.addEventListener('abort', () => {
        document.body.classList.remove('scanner-active');
        this.phone.renewStatusBarStyle();
        scanner.stop().catch((error: unknown) => this.logger.error(error, 'stopScanner - Scan Service'));
        resolve(undefined);
      });
    });
    // A notification may open a modal, which would be invisible while the camera is on: cancel the scan.
    document.addEventListener('ionModalWillPresent', () => scan.abort(), { signal });
    document.body.classList.add('scanner-active');
    this.phone.renewStatusBarStyle();
    try {
      const code = await Promise.race([scanner.scan(), left]);
      // A cancelled scan gives undefined here and skips `onQRScanResult`.
      return code && this.onQRScanResult(code);
    } catch (error) {
      this.logger.error(error, 'scanBarcode - Scan Service');
      void this.feedback.showToast(translate('SCAN.failed'), { duration: 3000 });
      return undefined;
    } finally {
      // Triggers the listener above after a success or an error as well, and removes the modal
      // listener, which is tied to the same signal. After a cancelled scan it does nothing,
      // because a signal aborts only once.
      scan.abort();
    }
  }

  private onQRScanResult({ content, format }: ScannedCode): string | undefined {
    void this.loader?.dismiss();
    // A product's barcode, for example, gives undefined, so `openScanner` ends without a sound or
    // a new page.
    return format === 'QR_CODE' ? content : undefined;
  }
}
