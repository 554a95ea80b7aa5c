import { translate } from 'app/core/language/texts';
import type { StoreService } from 'app/core/store/store.service';
import type { FeedbackService } from 'app/core/utils/feedback.service';

/**
 * Shows a toast that the user's position wasn't found. Shows none if the device has given a position since `askedAt`:
 * then only the city is missing, and the app has already explained why.
 */
export function explainMissingPosition(store: StoreService, feedback: FeedbackService, askedAt: Date): void {
  const position = store.getObject('position');
  if (position && position.timestamp >= askedAt && store.getList('cities')) return;
  void feedback.showToast(translate('LOCATION.notFound'), { duration: 2000, color: 'danger', position: 'top' });
}
