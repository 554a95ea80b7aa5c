import { type Signal, computed, inject, linkedSignal } from '@angular/core';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import type { BookingEntry } from './booking-entry';

/**
 * Keeps a booking on the screen up to date, since the venue may reply while the user looks at it. `listed` is the
 * booking in the user's lists; undefined if they don't contain it. `latest` then stays as it was last listed.
 */
export function injectLatest<Entry extends BookingEntry>(booking: Signal<Entry>) {
  const store = inject(StoreService);
  const lists = [slot(store.list$('userBookings')), slot(store.list$('userTables'))];
  const listed = computed(() => {
    const entries = lists.flatMap<BookingEntry>((list) => list()?.items ?? []);
    return entries.find(({ id }) => id === booking().id) as Entry | undefined;
  });
  const latest = linkedSignal<Entry | undefined, Entry>({
    source: listed,
    computation: (listed, last) => ({ ...(last?.value ?? booking()), ...listed }),
  });
  return { listed, latest };
}
