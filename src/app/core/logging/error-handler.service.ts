import { Injectable, inject } from '@angular/core';
import { environment } from 'environments/environment';
import { NotificationType } from '../device/haptics';
import { translate } from '../language/texts';
import { TapticService } from '../taptic.service';
import { FeedbackService } from '../utils/feedback.service';

/** Notifies the user of a failure. */
@Injectable({ providedIn: 'root' })
export class ErrorHandlerService {
  private readonly taptics = inject(TapticService);
  private readonly feedback = inject(FeedbackService);

  /**
   * Vibrates and, in production, shows the message in a toast. `where` names the failed operation; without it there
   * is no toast.
   */
  async handleError(_error: unknown, message?: string, where?: string): Promise<void> {
    void this.taptics.notification(NotificationType.Error);
    if (environment.production && message && where) {
      await this.feedback.showToast(message, { duration: 3000, header: translate('COMMON.oooops') });
    }
  }
}
