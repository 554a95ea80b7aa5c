import { inject } from '@angular/core';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';

/**
 * Returns a function that removes a record while a loading overlay is shown. A second call in the meantime does
 * nothing. `isSure` can first ask the user to confirm. `message` is the text key for the overlay.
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
