import { Component, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { isNative } from 'app/core/device/platform';
import { translate } from 'app/core/language/texts';
import { PermissionsService } from 'app/core/permissions/permissions.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { goBack } from 'app/shared/page/go-back';
import { PageOpenerService } from 'app/shared/page/page-opener.service';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';
import { ScanService } from './scan.service';

/** In milliseconds. The user sees this page for a moment before the camera opens. */
const delay = 1000;

/** Scans one QR code and opens its link. When the user comes back from the link's page, this page closes as well. */
@TrackViewEnter('QRScanPage')
@Component({
  selector: 'qr-scan-page',
  imports: [SharedModule],
  template: `
    @if (!loading()) {
      <ion-header>
        <ion-toolbar>
          <ion-buttons slot="start"><ion-back-button defaultHref="/tabs/tabs/discover" /></ion-buttons>
          <ion-title>{{ 'SCAN.title' | translate }}</ion-title>
        </ion-toolbar>
      </ion-header>
    }
    <ion-content>
      <div class="centered-look">
        @if (loading()) {
          <ion-spinner name="crescent" />
        } @else {
          <ion-icon name="qr-code-outline" aria-hidden="true" />
          <p>{{ 'SCAN.again' | translate }}</p>
        }
      </div>
    </ion-content>
  `,
  styles: `
    /* Shows the hint after a second: by then, a code that leads to a page has opened it. */
    ion-icon,
    p {
      animation: appear 200ms 1s backwards;
    }
  `,
})
export class QRScanPage {
  private readonly feedback = inject(FeedbackService);
  private readonly navigation = inject(NavController);
  private readonly pages = inject(PageOpenerService);
  private readonly permissions = inject(PermissionsService);
  private readonly scanService = inject(ScanService);

  protected readonly loading = signal(true);
  private start?: ReturnType<typeof setTimeout>;
  private isLeft = false;

  protected ionViewDidEnter(): void {
    if (this.isLeft) void this.back();
    else this.start = setTimeout(() => void this.showScanner(), delay);
  }

  protected ionViewWillLeave(): void {
    this.isLeft = true;
    clearTimeout(this.start);
    this.scanService.stopScanner();
  }

  private async showScanner(): Promise<void> {
    if (!isNative) {
      void this.feedback.showToast(translate('SCAN.onPhone'), { duration: 3000 });
      return this.back();
    }
    const isAllowed = await this.scanService.checkScannerPermission();
    if (this.isLeft) return;
    if (isAllowed) {
      await this.scanService.openScanner();
      this.loading.set(false);
    } else {
      // Close this page first: closing it later would also close the alert that leads to the phone's settings.
      await this.back();
      await this.permissions.checkPermissionsWithAlert('camera');
    }
  }

  private async back(): Promise<void> {
    // The user may have gone to another page already.
    if (this.pages.isOnView(['qr-scan'])) await goBack(this.navigation);
  }
}
