import type { Router } from '@angular/router';

/** The number of the user's taps, and of steps back with the browser's or the phone's back button. */
let choices = 0;
for (const choice of ['click', 'popstate', 'ionBackButton']) addEventListener(choice, () => choices++, true);

/**
 * Notes the current page. The returned function tells whether the user has left it since. Navigation by the app
 * itself, for a push, a link or after the first steps, doesn't count.
 */
export function noteView(router: Router): () => boolean {
  const path = () => {
    const next = router.currentNavigation();
    return `${next?.finalUrl ?? next?.extractedUrl ?? router.url}`.split('?')[0];
  };
  const [before, choicesBefore] = [path(), choices];
  return () => choices > choicesBefore && path() !== before;
}
