/*
 * Turns a counter's name into a stream of its count, which emits again whenever `object$` does for
 * `counterStore`.
 */
import { Pipe, type PipeTransform, inject } from '@angular/core';
import { StoreService } from 'app/core/store/store.service';
import { type Observable, map } from 'rxjs';

/** The count of a badge, or of one of its items. */
@Pipe({ name: 'countNotifications' })
export class CountNotificationsPipe implements PipeTransform {
  private readonly store = inject(StoreService);

  transform(counter: string, itemId?: string): Observable<number> {
    return this.store.object$('counterStore').pipe(
      map((counters) => {
        const entry = counters?.[counter];
        // An item that isn't listed gives 0, not the counter's total. An empty `itemId` counts as
        // none.
        const counted = itemId ? entry?.items?.find(({ id }) => id === itemId) : entry;
        return counted?.count ?? 0;
      }),
    );
  }
}
