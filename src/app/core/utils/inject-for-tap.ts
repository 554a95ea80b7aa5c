import { type ProviderToken, inject } from '@angular/core';
import { Router } from '@angular/router';
import { withTimeout } from 'app/api/reach';
import { injectLater } from '../inject-later';
import { noteView } from '../note-view';
import { FeedbackService } from './feedback.service';

/**
 * A service whose code comes with the first tap that needs it: `links = injectForTap(() => import('./links').then(...))`,
 * then `this.links((links) => links.open(place))`. Who has gone elsewhere meanwhile stays there.
 */
export function injectForTap<T>(load: () => Promise<ProviderToken<T>>): (act: (service: T) => unknown) => void {
  const service = injectLater(load);
  const [router, feedback] = [inject(Router), inject(FeedbackService)];
  return (act) => {
    const hasLeft = noteView(router);
    void withTimeout(service).then(
      (loaded) => (hasLeft() ? undefined : act(loaded)),
      () => (hasLeft() ? undefined : feedback.showNotLoaded()),
    );
  };
}
