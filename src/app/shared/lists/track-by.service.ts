/*
 * Identifies list items by `id`, so reloaded copies count as the same.
 */
import { Injectable } from '@angular/core';

/** The function for `cdkVirtualForTrackBy`. */
@Injectable({ providedIn: 'root' })
export class TrackByService {
  readonly item = (_index: number, item: { id?: string }) => item.id;
}
