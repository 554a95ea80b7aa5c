import { translate } from 'app/core/language/texts';
import type { StoreService } from 'app/core/store/store.service';
import type { FeedbackService } from 'app/core/utils/feedback.service';

/**
 * For a user who asked at that time for what is near, and got nothing: says that the position is missing. If the phone
 * has told it since, the search for a city there has said why it led nowhere.
 */
export function explainMissingPosition(store: StoreService, feedback: FeedbackService, askedAt: Date): void {
  const position = store.getObject('position');
  if (position && position.timestamp >= askedAt && store.getList('cities')) return;
  void feedback.showToast(translate('LOCATION.notFound'), { duration: 2000, color: 'danger', position: 'top' });
}
