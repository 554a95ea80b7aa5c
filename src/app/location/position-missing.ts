import { translate } from 'app/core/language/texts';
import type { StoreService } from 'app/core/store/store.service';
import type { FeedbackService } from 'app/core/utils/feedback.service';

/**
 * Shows a toast that the user's position wasn't found. Shows none if the position was found after `askedAt`, but no
 * city for it: the app has already explained that.
 */
export function explainMissingPosition(store: StoreService, feedback: FeedbackService, askedAt: Date): void {
  const position = store.getObject('position');
  if (position && position.timestamp >= askedAt && store.getList('cities')) return;
  void feedback.showToast(translate('LOCATION.notFound'), { duration: 2000, color: 'danger', position: 'top' });
}
