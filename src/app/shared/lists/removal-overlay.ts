import { inject } from '@angular/core';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';

/**
 * Takes one record at a time out of a list, beneath the loading overlay: a second tap meanwhile does nothing. What would
 * be a loss is only removed once the user is `sure`. The message is a text's key.
 */
export function injectRemovalOverlay(message: string) {
  const feedback = inject(FeedbackService);
  let isRemoving = false;

  return async (remove: () => Promise<unknown>, isSure = async () => true): Promise<void> => {
    if (isRemoving) return;
    isRemoving = true;
    try {
      if (await isSure()) await feedback.whileLoading(translate(message), remove);
    } finally {
      isRemoving = false;
    }
  };
}
