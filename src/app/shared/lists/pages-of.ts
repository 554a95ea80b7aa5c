import { signal } from '@angular/core';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { PagedList } from 'app/api/models/paged-list';

/**
 * A list that is loaded page by page: `news = pagesOf((nextToken) => this.readNews(nextToken))`, shown with
 * `next-page` below it. Only the latest response counts. A failure leaves the list as it is.
 */
export function pagesOf<Page extends PagedList<unknown>>(
  read: (nextToken?: string | null) => Promise<Page | ErrorType>,
) {
  const list = signal<Page | null>(null);
  const failure = signal<ErrorType | null>(null);
  /** The latest request. Responses to earlier ones are ignored. */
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
    /** All pages loaded so far, as one list; null until the first page has loaded. */
    list,
    /** The error of the latest request; null if it didn't fail. */
    failure: failure.asReadonly(),
    /**
     * Loads the first page again. Until the response arrives, the old items stay visible, and no further page loads.
     */
    first(): Promise<void> {
      list.update((shown) => shown && { ...shown, nextToken: null });
      return load();
    },
    /**
     * Loads the next page, or the first page if it hasn't loaded yet. Does nothing while another request is running.
     */
    async next(): Promise<void> {
      if (!request) await load();
    },
  };
}
