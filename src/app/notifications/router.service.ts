import { Injectable, inject } from '@angular/core';
import { StoreService } from 'app/core/store/store.service';

/** Leads incoming links and scanned codes to their screens. */
@Injectable({ providedIn: 'root' })
export class RouterService {
  private readonly store = inject(StoreService);

  /** To be written: until then every link counts as one that leads nowhere. */
  async consumeDynamicLink(_address: string, _fromScanner = false, _fromDynamicLink = false): Promise<void> {
    this.store.setKey('openedWithDynamiclink', false);
  }
}
