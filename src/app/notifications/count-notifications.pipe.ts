import { Pipe, type PipeTransform, inject } from '@angular/core';
import { isNotNull } from 'app/core/is-not-null';
import { StoreService } from 'app/core/store/store.service';
import { type Observable, filter, map } from 'rxjs';

/** The count of a badge, or of one of its items. */
@Pipe({ name: 'countNotifications' })
export class CountNotificationsPipe implements PipeTransform {
  private readonly store = inject(StoreService);

  transform(counter: string, itemId?: string): Observable<number> {
    return this.store.object$('counterStore').pipe(
      filter(isNotNull),
      map(({ [counter]: entry }) => {
        const counted = itemId ? entry?.items?.find(({ id }) => id === itemId) : entry;
        return counted?.count ?? 0;
      }),
    );
  }
}
