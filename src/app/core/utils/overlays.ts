import { Injectable, inject } from '@angular/core';
import { AlertController } from '@ionic/angular/alert-controller';
import { LoadingController } from '@ionic/angular/loading-controller';
import { ModalController } from '@ionic/angular/modal-controller';
import { ToastController } from '@ionic/angular/toast-controller';
import { nameModals } from './modal-name';
import { refuseOnEscape, revealPageAfterOverlays } from './overlay-on-top';
import { stopSecondTaps } from './second-tap';

/**
 * Ionic's controllers for everything that opens on top of a page. Their code is a separate download, since it isn't
 * needed before the first page is shown.
 */
@Injectable({ providedIn: 'root' })
export class Overlays {
  readonly alerts = inject(AlertController);
  readonly loadings = inject(LoadingController);
  /** Created here, since Ionic doesn't provide this controller automatically. */
  readonly modals = new ModalController();
  readonly toasts = inject(ToastController);

  constructor() {
    nameModals();
    stopSecondTaps();
    revealPageAfterOverlays();
    refuseOnEscape();
  }
}
