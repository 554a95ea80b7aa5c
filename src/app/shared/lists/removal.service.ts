import { Injectable, inject } from '@angular/core';
import { ErrorType, isFailure } from 'app/api/error-type';
import { withPatience } from 'app/api/patience';
import { retryUntilFound } from 'app/api/retries';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';

interface Removal {
  /**
   * A request that is no longer possible after the removal, so it is sent first. The record is removed even if this
   * request fails.
   */
  before?: () => Promise<unknown>;
  send: () => Promise<unknown>;
  /** Asks the backend whether the record has been removed. Called after a failure. */
  isGone: () => Promise<boolean>;
  /** Removes the record from the visible list. Also called if the response arrives late. */
  takeFromList: () => void;
}

/** Removes one of the user's records. Stops waiting if the backend doesn't respond. */
@Injectable({ providedIn: 'root' })
export class RemovalService {
  private readonly feedback = inject(FeedbackService);
  private readonly store = inject(StoreService);

  /**
   * Resolves to null once the record is removed. "ERROR" means that the record still exists; the caller has to show
   * an error. "NETWORK" means that the request was sent, but its outcome is unknown; the user has already seen a
   * toast.
   */
  async remove({ before, send, isGone, takeFromList }: Removal): Promise<'ERROR' | 'NETWORK' | null> {
    let mayHaveWorked = false;
    const outcome = await withPatience(async (left) => {
      await before?.();
      if (left.aborted) return false;
      // While offline, the request never leaves the phone, so it can't have worked.
      mayHaveWorked = !this.store.getKey('isOffline');
      const answer = await send();
      mayHaveWorked &&= answer === ErrorType.NETWORK;
      const isDone = !isFailure(answer) || (await isGone());
      if (isDone) takeFromList();
      // No response arrived, but the backend may still remove the record. Check in the background whether it has.
      else if (mayHaveWorked) void retryUntilFound(isGone).then((found) => found && takeFromList());
      return isDone;
    });
    if (outcome === true) return null;
    if (!mayHaveWorked) return ErrorType.ERROR;
    void this.feedback.showToast(translate('TOAST.removalUnanswered'), { duration: 5000 });
    return ErrorType.NETWORK;
  }
}
