import { Injectable } from '@angular/core';
import { BehaviorSubject } from 'rxjs';
import type { PlaceSearch } from './place-search.model';

/** Whether the places tab shows its map, and what the map looks for. */
@Injectable({ providedIn: 'root' })
export class MapService {
  private readonly open = new BehaviorSubject(false);
  readonly mapState$ = this.open.asObservable();

  private readonly filters = new BehaviorSubject<PlaceSearch | null>(null);
  readonly filters$ = this.filters.asObservable();

  /** Without a value the state is flipped. */
  toggleMap(open = !this.open.value): void {
    this.open.next(open);
  }

  setFilters(search: PlaceSearch): void {
    this.filters.next(search);
  }
}
