import type { Router } from '@angular/router';

/** A tap, and the ways back of browsers and phones. */
const choices = ['click', 'popstate', 'ionBackButton'];

/**
 * Notes the page on view. The answer tells later on whether the user has left it; where the app itself leads, for a
 * push, a link or after the first steps, isn't the user's choice.
 */
export function noteView(router: Router): () => boolean {
  const path = () => {
    const next = router.currentNavigation();
    return `${next?.finalUrl ?? next?.extractedUrl ?? router.url}`.split('?')[0];
  };
  const before = path();
  let hasChosen = false;
  const note = () => (hasChosen = true);
  for (const choice of choices) addEventListener(choice, note, { capture: true, once: true });
  return () => hasChosen && path() !== before;
}
