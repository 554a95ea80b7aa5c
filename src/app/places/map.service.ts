import { Injectable } from '@angular/core';
import { BehaviorSubject } from 'rxjs';

/** Whether the places tab shows its map. */
@Injectable({ providedIn: 'root' })
export class MapService {
  private readonly open = new BehaviorSubject(false);
  readonly mapState$ = this.open.asObservable();

  /** Without a value the state is flipped. */
  toggleMap(open = !this.open.value): void {
    this.open.next(open);
  }
}
