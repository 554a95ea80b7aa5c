import type { Router } from '@angular/router';

/** How often the user has tapped, or taken the way back of a browser or a phone. */
let choices = 0;
for (const choice of ['click', 'popstate', 'ionBackButton']) addEventListener(choice, () => choices++, true);

/**
 * Notes the page on view. The answer tells later on whether the user has left it; where the app itself leads, for a
 * push, a link or after the first steps, isn't the user's choice.
 */
export function noteView(router: Router): () => boolean {
  const path = () => {
    const next = router.currentNavigation();
    return `${next?.finalUrl ?? next?.extractedUrl ?? router.url}`.split('?')[0];
  };
  const [before, choicesBefore] = [path(), choices];
  return () => choices > choicesBefore && path() !== before;
}
