import { inject } from '@angular/core';
import { FeedbackService } from 'app/core/utils/feedback.service';

/** Takes one record at a time out of a list, beneath the loading overlay: a second tap meanwhile does nothing. */
export function injectRemoval(message: string) {
  const feedback = inject(FeedbackService);
  let isRemoving = false;

  return async (remove: () => Promise<unknown>): Promise<void> => {
    if (isRemoving) return;
    isRemoving = true;
    await feedback.whileLoading(message, remove).finally(() => (isRemoving = false));
  };
}
