import { Injectable } from '@angular/core';
import { type Observable, of } from 'rxjs';

/** Usage counters kept by the backend. To be written: until then nothing is counted. */
@Injectable({ providedIn: 'root' })
export class CountersService {
  addCount(
    _id: string,
    _parentId: string,
    _parentType: string,
    _field: string,
    _type: string,
    _increment: number,
    _city?: string,
  ): void {}

  addCountToItem(_id: string, _field: string, _count: number, _table: string): Observable<boolean> {
    return of(false);
  }

  async incrementPushUpdateAction(_updateId: string): Promise<void> {}
}
