import { inject } from '@angular/core';
import { Router } from '@angular/router';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { isOverlayThere } from 'app/core/utils/overlay-on-top';

/** Tells whether the user looks at a page with such an address, and nothing lies above it or is about to. */
export function injectIsInFront(address: RegExp): () => boolean {
  const feedback = inject(FeedbackService);
  const router = inject(Router);
  return () => address.test(router.url) && !router.currentNavigation() && !feedback.isOpening() && !isOverlayThere();
}
