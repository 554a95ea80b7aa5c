import { translate } from 'app/core/language/texts';
import type { StoreService } from 'app/core/store/store.service';
import type { FeedbackService } from 'app/core/utils/feedback.service';

/**
 * Shows a toast that the position wasn't found, after the user has asked for something nearby at `askedAt`. Shows
 * none if the device has given a position since: then the search for a city there has already explained the failure.
 */
export function explainMissingPosition(store: StoreService, feedback: FeedbackService, askedAt: Date): void {
  const position = store.getObject('position');
  if (position && position.timestamp >= askedAt && store.getList('cities')) return;
  void feedback.showToast(translate('LOCATION.notFound'), { duration: 2000, color: 'danger', position: 'top' });
}
