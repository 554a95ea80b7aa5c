/*
 * Wraps a message with its sender, target and times, submits it through `MessageService` behind a
 * loading text, and turns the answer into a boolean. Both report modals rely on that boolean to
 * decide whether to close and drop the user's text.
 */
import { Injectable, inject } from '@angular/core';
import { isFailure } from 'app/api/error-type';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { firstValueFrom } from 'rxjs';
import { MessageService } from '../chat/message.service';

/** Sends users' reports about a venue, a promoter or an event. */
@Injectable({ providedIn: 'root' })
export class ReportService {
  private readonly messages = inject(MessageService);
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);

  /** Resolves to whether the report has arrived. */
  async send(message: string, targetId: string | undefined, targetType: string): Promise<boolean> {
    // Without a signed-in user, the report carries 'na' as its user id.
    const userId = this.store.getObject('currentUser')?.id ?? 'na';
    // Read once, so that both times of a new report are equal.
    const now = Date.now();
    const report = { userId, message, targetId, targetType, createdAt: now, updatedAt: now };
    const result = await this.feedback.whileLoading(translate('MODALS.REPORT_A_BUG.submitting'), () =>
      firstValueFrom(this.messages.submitReport$(report)),
    );
    return !isFailure(result);
  }
}
