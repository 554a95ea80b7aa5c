import { Injector, type ProviderToken, inject } from '@angular/core';

/**
 * A service whose code comes when it is first needed: `sharing = injectLater(() => import('./sharing').then(...))`,
 * then `(await this.sharing()).share()`. A download that a lost connection has cost is tried again at the next call,
 * which Angular's own `injectAsync` doesn't do.
 */
export function injectLater<T>(load: () => Promise<ProviderToken<T>>): () => Promise<T> {
  const injector = inject(Injector);
  return async () => injector.get(await load());
}
