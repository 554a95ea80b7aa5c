import { signal } from '@angular/core';
import { untilLoaded } from './until-loaded';

/**
 * Returns a condition for a `@defer` block, which by itself never retries a failed download: `hasSlides =
 * loadedOnDemand(() => import('./slides.component'))`, then `@defer (when hasSlides())`. The first call starts the
 * download. Create the condition outside of the component's class, so that all its instances share it.
 */
export function loadedOnDemand(load: () => Promise<unknown>): () => boolean {
  const isLoaded = signal(false);
  let loading: Promise<void> | undefined;
  return () => {
    loading ??= untilLoaded(load).then(() => isLoaded.set(true));
    return isLoaded();
  };
}
