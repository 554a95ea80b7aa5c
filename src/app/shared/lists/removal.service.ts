import { Injectable, inject } from '@angular/core';
import { ErrorType, isFailure } from 'app/api/error-type';
import { withPatience } from 'app/api/patience';
import { retryUntilFound } from 'app/api/retries';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';

interface Removal {
  /** What is no longer possible after the removal, which follows even if this fails. */
  before?: () => Promise<unknown>;
  send: () => Promise<unknown>;
  /** Asks the backend, after a failure. */
  isGone: () => Promise<boolean>;
  /** Updates the list that the user sees, also when the answer comes late. */
  takeFromList: () => void;
}

/** Removes a record of the user's, and stops waiting when the backend doesn't answer. */
@Injectable({ providedIn: 'root' })
export class RemovalService {
  private readonly feedback = inject(FeedbackService);
  private readonly store = inject(StoreService);

  /**
   * Answers with null once the record is gone, and with "ERROR" when it isn't, which the caller tells the user. "NETWORK"
   * means that the removal was sent and may have worked: the user knows.
   */
  async remove({ before, send, isGone, takeFromList }: Removal): Promise<'ERROR' | 'NETWORK' | null> {
    let mayHaveWorked = false;
    const outcome = await withPatience(async (left) => {
      await before?.();
      if (left.aborted) return false;
      // Offline, the request doesn't leave the phone.
      mayHaveWorked = !this.store.getKey('isOffline');
      const answer = await send();
      mayHaveWorked &&= answer === ErrorType.NETWORK;
      const isDone = !isFailure(answer) || (await isGone());
      if (isDone) takeFromList();
      // The request may still reach the backend.
      else if (mayHaveWorked) void retryUntilFound(isGone).then((found) => found && takeFromList());
      return isDone;
    });
    if (outcome === true) return null;
    if (!mayHaveWorked) return ErrorType.ERROR;
    void this.feedback.showToast(translate('TOAST.removalUnanswered'), { duration: 5000 });
    return ErrorType.NETWORK;
  }
}
