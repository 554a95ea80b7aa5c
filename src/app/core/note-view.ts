import type { Router } from '@angular/router';

/** How often the user has tapped, or gone back with the browser's or the phone's back button. */
let choices = 0;
for (const choice of ['click', 'popstate', 'ionBackButton']) addEventListener(choice, () => choices++, true);

/**
 * Remembers the current page. The returned function tells whether the user has left this page since. It returns false
 * if the app has opened another page automatically, for example after a push notification.
 */
export function noteView(router: Router): () => boolean {
  const path = () => {
    const next = router.currentNavigation();
    return `${next?.finalUrl ?? next?.extractedUrl ?? router.url}`.split('?')[0];
  };
  const [before, choicesBefore] = [path(), choices];
  return () => choices > choicesBefore && path() !== before;
}
