import { inject } from '@angular/core';
import { Router } from '@angular/router';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { isOverlayThere } from 'app/core/utils/overlay-on-top';

/**
 * Returns a function that tells whether the user is on a page whose address matches the pattern `address`. False while
 * an overlay covers the page or is opening, or while the app is navigating.
 */
export function injectIsInFront(address: RegExp): () => boolean {
  const feedback = inject(FeedbackService);
  const router = inject(Router);
  return () => address.test(router.url) && !router.currentNavigation() && !feedback.isOpening() && !isOverlayThere();
}
