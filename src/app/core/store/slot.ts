import { type Signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { Observable } from 'rxjs';

/** A store slot as a signal that fires on every write, also of the value it already holds. */
export function slot<T>(source: Observable<T>): Signal<T> {
  return toSignal(source, { requireSync: true, equal: () => false });
}
