/*
 * Shows a back button, a title, a finder frame and a torch button, and passes the taps on both
 * buttons to the scan service. That service comes from a dynamic import, so each handler awaits it
 * before acting. Leaving stops the scanner and then goes back one page, provided the body still
 * has the class `scanner-active`.
 */
import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { injectLater } from 'app/core/inject-later';
import { TranslatePipe } from 'app/core/language/translate.pipe';
import { IonIcon } from 'app/shared/ion-icon.component';

/** Covers the camera's picture while the user scans a QR code. */
@Component({
  selector: 'scanner-overlay',
  imports: [IonIcon, TranslatePipe],
  template: `
    <button type="button" class="back" [attr.aria-label]="'COMMON.back' | translate" (click)="leave()">
      <ion-icon name="arrow-back" aria-hidden="true" />
    </button>
    <h1>{{ 'SCANNER.title' | translate }}</h1>
    <div class="finder"><div class="line"></div></div>
    <button type="button" class="torch" [attr.aria-label]="'SCANNER.torch' | translate" (click)="toggleTorch()">
      <ion-icon name="flashlight" aria-hidden="true" />
    </button>
  `,
  styleUrl: './scanner-overlay.component.scss',
})
export class ScannerOverlay {
  private readonly navigation = inject(NavController);
  private readonly scanner = injectLater(() =>
    import('app/notifications/scan/scan.service').then((m) => m.ScanService),
  );

  protected async leave(): Promise<void> {
    // Await the service before checking the class: another tap may be handled during the wait, and
    // an earlier check would be out of date.
    const scanner = await this.scanner();
    // On a double tap, ignore the second tap: it would leave the previous page, too.
    if (!document.body.classList.contains('scanner-active')) return;
    scanner.stopScanner();
    this.navigation.back();
  }

  protected async toggleTorch(): Promise<void> {
    (await this.scanner()).toggleTorch();
  }
}
