import { Pipe, type PipeTransform, inject } from '@angular/core';
import { StoreService } from 'app/core/store/store.service';
import { type Observable, map } from 'rxjs';

/**
 * Returns the number on a badge. With `itemIds`, returns the number for these items only, such as for one followed
 * venue: `'subscriptions' | countNotifications: venueId`.
 */
@Pipe({ name: 'countNotifications' })
export class CountNotificationsPipe implements PipeTransform {
  private readonly store = inject(StoreService);

  transform(counter: string, ...itemIds: string[]): Observable<number> {
    return this.store.object$('counterStore').pipe(
      map((counters) => {
        const entry = counters?.[counter];
        if (!itemIds.length) return entry?.count ?? 0;
        const counted = entry?.items?.filter(({ id }) => itemIds.includes(id)) ?? [];
        return counted.reduce((sum, { count }) => sum + count, 0);
      }),
    );
  }
}
