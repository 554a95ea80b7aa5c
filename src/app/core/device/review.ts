import { InAppReview } from '@capacitor-community/in-app-review';
import { isNative } from './platform';
import { phonePlugin } from './played-phone';

const reviews = phonePlugin('InAppReview', InAppReview);

/**
 * Asks the user to review the app. The phone decides whether to show its review dialog. On a phone without an app
 * store, nothing happens.
 */
export async function requestReview(): Promise<void> {
  if (isNative) await reviews.requestReview().catch((reason: unknown) => console.info('No review', reason));
  else console.info('A phone would now ask for a review of the app.');
}
