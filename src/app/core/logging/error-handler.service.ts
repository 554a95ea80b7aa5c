import { Injectable, inject } from '@angular/core';
import { ToastController } from '@ionic/angular';
import { environment } from 'environments/environment';
import { isDarkMode } from '../device/color-scheme';
import { NotificationType } from '../device/haptics';
import { TapticService } from '../taptic.service';

/** Tells the user of a failure. */
@Injectable({ providedIn: 'root' })
export class ErrorHandlerService {
  private readonly taptics = inject(TapticService);
  private readonly toasts = inject(ToastController);

  /** `where` names the failing operation; without it there is no toast. */
  async handleError(error: unknown, message?: string, where?: string): Promise<void> {
    void this.taptics.notification(NotificationType.Error);
    if (!environment.production || !message || !where) return;
    try {
      const toast = await this.toasts.create({
        header: 'Oooops!',
        message,
        duration: 3000,
        position: 'top',
        color: isDarkMode() ? 'light' : 'dark',
      });
      void toast.present();
    } catch (failure) {
      console.error(failure, error);
    }
  }
}
