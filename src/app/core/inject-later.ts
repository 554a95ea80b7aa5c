import { Injector, type ProviderToken, inject } from '@angular/core';

/**
 * Injects a service whose code is downloaded at the first call: `sharing = injectLater(() =>
 * import('./sharing').then(...))`, then `(await this.sharing()).share()`. After a failed download, the next call
 * tries again, which Angular's own `injectAsync` doesn't do.
 */
export function injectLater<T>(load: () => Promise<ProviderToken<T>>): () => Promise<T> {
  const injector = inject(Injector);
  return async () => injector.get(await load());
}
