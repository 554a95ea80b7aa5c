import { type ProviderToken, inject } from '@angular/core';
import { Router } from '@angular/router';
import { withTimeout } from 'app/api/reach';
import { injectLater } from '../inject-later';
import { noteView } from '../note-view';
import { FeedbackService } from './feedback.service';

/**
 * Injects a service whose code is loaded by the first tap that needs it: `links = injectForTap(() =>
 * import('./links').then(...))`, then `this.links((links) => links.open(place))`. Nothing happens if the user leaves
 * the page while the code is loading.
 */
export function injectForTap<T>(load: () => Promise<ProviderToken<T>>): (act: (service: T) => unknown) => void {
  const service = injectLater(load);
  const [router, feedback] = [inject(Router), inject(FeedbackService)];
  return (act) => {
    const hasLeft = noteView(router);
    void withTimeout(service).then(
      (loaded) => (hasLeft() ? undefined : act(loaded)),
      (error: unknown) => (hasLeft() ? undefined : feedback.showNotLoaded(error)),
    );
  };
}
