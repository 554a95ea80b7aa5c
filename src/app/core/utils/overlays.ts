import { Injectable, inject } from '@angular/core';
import { AlertController } from '@ionic/angular/alert-controller';
import { LoadingController } from '@ionic/angular/loading-controller';
import { ModalController } from '@ionic/angular/modal-controller';
import { ToastController } from '@ionic/angular/toast-controller';
import { nameModals } from './modal-name';
import { refuseOnEscape, revealPageAfterOverlays } from './overlay-on-top';
import { stopSecondTaps } from './second-tap';

/** What comes over the page. A download of its own, since nothing does before the page is there. */
@Injectable({ providedIn: 'root' })
export class Overlays {
  readonly alerts = inject(AlertController);
  readonly loadings = inject(LoadingController);
  /** Made here, since the kit leaves it to each app whether it has modals at all. */
  readonly modals = new ModalController();
  readonly toasts = inject(ToastController);

  constructor() {
    nameModals();
    stopSecondTaps();
    revealPageAfterOverlays();
    refuseOnEscape();
  }
}
