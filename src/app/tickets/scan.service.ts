import { Injectable } from '@angular/core';

/** The camera that reads QR codes. Scanning is to be written: until then there is no camera or torch to switch. */
@Injectable({ providedIn: 'root' })
export class ScanService {
  stopScanner(): void {
    document.body.classList.remove('scanner-active');
  }

  toggleTorch(): void {}
}
