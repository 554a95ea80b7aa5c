import { signal } from '@angular/core';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { PagedList } from 'app/api/models/paged-list';

/**
 * A list that is read page by page: `news = pagesOf((nextToken) => this.readNews(nextToken))`, shown with `next-page`
 * below it. Only the latest answer counts, and one that is a failure leaves what is shown.
 */
export function pagesOf<Page extends PagedList<unknown>>(
  read: (nextToken?: string | null) => Promise<Page | ErrorType>,
) {
  const list = signal<Page | null>(null);
  const failure = signal<ErrorType | null>(null);
  /** The request whose answer counts. */
  let request: Promise<unknown> | undefined;

  async function load(): Promise<void> {
    failure.set(null);
    const nextToken = list()?.nextToken;
    const reading = read(nextToken);
    request = reading;
    const page = await reading;
    if (request !== reading) return;
    request = undefined;
    if (isFailure(page)) failure.set(page);
    else list.update((shown) => (shown && nextToken ? { ...page, items: [...shown.items, ...page.items] } : page));
  }

  return {
    /** The list as far as it has been read; null until the first page is there. */
    list,
    /** Why the latest page hasn't come. */
    failure: failure.asReadonly(),
    /** Starts over. What is shown stays until the answer is there, and has no next page meanwhile. */
    first(): Promise<void> {
      list.update((shown) => shown && { ...shown, nextToken: null });
      return load();
    },
    /** Adds the next page, once at a time; a first page that failed is still the next one. */
    async next(): Promise<void> {
      if (!request) await load();
    },
  };
}
