import type { Router } from '@angular/router';

/** How often the user has tapped, or gone back with the browser's or the phone's back button. */
let choices = 0;
for (const choice of ['click', 'popstate', 'ionBackButton']) addEventListener(choice, () => choices++, true);

/**
 * Remembers the current page. The returned function tells whether the user has gone to another page since. Pages that
 * the app has opened automatically, for example after a push notification, don't count.
 */
export function noteView(router: Router): () => boolean {
  const path = () => {
    const next = router.currentNavigation();
    return `${next?.finalUrl ?? next?.extractedUrl ?? router.url}`.split('?')[0];
  };
  const [before, choicesBefore] = [path(), choices];
  return () => choices > choicesBefore && path() !== before;
}
