import { Injectable } from '@angular/core';

/** The identity of repeated entries, for `cdkVirtualFor`. */
@Injectable({ providedIn: 'root' })
export class TrackByService {
  readonly item = (_index: number, item: { id?: string }) => item.id;
  readonly index = (index: number) => index;
}
