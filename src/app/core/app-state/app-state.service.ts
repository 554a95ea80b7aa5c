/*
 * Keeps the latest app state, passes it to subscribers and the store, and measures sessions. A
 * session starts when the app is active, the location permission is granted and the user is past
 * onboarding. A state that fails one of these conditions ends the session and sends its length to
 * analytics.
 */
import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { BehaviorSubject, type Observable, distinctUntilKeyChanged, filter, shareReplay } from 'rxjs';
import { AnalyticsService } from '../analytics/analytics.service';
import type { AppState } from '../device/app';
import { isNotNull } from '../is-not-null';
import { PermissionsService } from '../permissions/permissions.service';
import { StoreService } from '../store/store.service';

/** Tells whether the app is in the foreground, and reports the length of each session to the analytics services. */
@Injectable({ providedIn: 'root' })
export class AppStateService {
  private readonly router = inject(Router);
  private readonly store = inject(StoreService);
  private readonly permissions = inject(PermissionsService);
  private readonly analytics = inject(AnalyticsService);

  /**
   * Null until the first call of setAppState. appState$ filters the null out, so early subscribers
   * wait for a real state.
   */
  private readonly state = new BehaviorSubject<AppState | null>(null);
  private sessionStart?: number;

  /** Emits whether the app is in the foreground: first the current state, then each change. */
  get appState$(): Observable<AppState> {
    return this.state.pipe(
      filter(isNotNull),
      distinctUntilKeyChanged('isActive'),
      shareReplay({ bufferSize: 1, refCount: true }),
    );
  }

  async setAppState(state: AppState): Promise<void> {
    this.state.next(state);
    this.store.setObject('appState', state);

    // Read before the permission check, so a navigation during the wait doesn't change the result.
    const onboarding = /welcome|create-user/.test(this.router.url);
    const located = (await this.permissions.checkPermissions('location')) === 'granted';
    if (located && state.isActive && !onboarding) this.sessionStart = performance.now();
    else this.endSession();
  }

  private endSession(): void {
    // No session is open after a second inactive state or during onboarding, so nothing is
    // reported.
    if (this.sessionStart === undefined) return;
    const seconds = Math.round((performance.now() - this.sessionStart) / 1000);
    this.analytics.trackEvent('Session Time', { seconds });
    this.sessionStart = undefined;
  }
}
