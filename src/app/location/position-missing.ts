/*
 * Tells the user in a brief toast at the top that no position was found.
 */
import { translate } from 'app/core/language/texts';
import type { FeedbackService } from 'app/core/utils/feedback.service';

export function explainMissingPosition(feedback: FeedbackService): void {
  void feedback.showToast(translate('LOCATION.notFound'), { duration: 2000, color: 'danger', position: 'top' });
}
