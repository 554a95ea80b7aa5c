import { Injectable } from '@angular/core';
import { preferences } from 'app/core/device/preferences';
import { Subject } from 'rxjs';

/** Marks a moment of success: every page with a `celebrate` element shows confetti. */
@Injectable({ providedIn: 'root' })
export class CelebrationService {
  private readonly celebrations = new Subject<void>();
  readonly celebrate$ = this.celebrations.asObservable();

  startCelebration(): void {
    this.celebrations.next();
    void preferences.set('zelk-celebrate', String(Date.now()));
  }
}
