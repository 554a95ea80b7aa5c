import { type Signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { Observable } from 'rxjs';

/** Converts a slot of the store into a signal that updates on every write, even of the same value. */
export function slot<T>(source: Observable<T>): Signal<T> {
  return toSignal(source, { requireSync: true, equal: () => false });
}
