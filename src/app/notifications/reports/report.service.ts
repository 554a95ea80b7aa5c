import { Injectable, inject } from '@angular/core';
import { isFailure } from 'app/api/error-type';
import { injectTranslate } from 'app/core/language/translate';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { firstValueFrom } from 'rxjs';
import { MessageService } from '../chat/message.service';

/** Sends what users tell us about a record. */
@Injectable({ providedIn: 'root' })
export class ReportService {
  private readonly messages = inject(MessageService);
  private readonly store = inject(StoreService);
  private readonly translate = injectTranslate();
  private readonly feedback = inject(FeedbackService);

  /** Sends a report and closes its modal, which stays open when the report can't be sent. */
  async send(message: string, targetId: string | undefined, targetType: string): Promise<void> {
    const userId = this.store.getObject('currentUser')?.id ?? 'na';
    const now = Date.now();
    await this.feedback.showLoading(this.translate('MODALS.REPORT_A_BUG.submitting'));
    const result = await firstValueFrom(
      this.messages.submitReport$({ userId, message, targetId, targetType, createdAt: now, updatedAt: now }),
    );
    await this.feedback.hideLoading();
    if (!isFailure(result)) await this.feedback.closeModal();
  }
}
