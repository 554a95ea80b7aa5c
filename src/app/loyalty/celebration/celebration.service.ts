import { Injectable } from '@angular/core';
import { preferences } from 'app/core/device/preferences';
import { Subject } from 'rxjs';

/** Starts a celebration after a success: the visible page shows confetti if it contains a `celebrate` element. */
@Injectable({ providedIn: 'root' })
export class CelebrationService {
  private readonly celebrations = new Subject<void>();
  readonly celebrate$ = this.celebrations.asObservable();

  startCelebration(): void {
    this.celebrations.next();
    void preferences.set('zelk-celebrate', String(Date.now()));
  }
}
